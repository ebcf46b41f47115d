// Toy families on an empty save.
#pragma once
#include "engine/scene/Content.h"
#include "engine/storage/Files.h"
#include "game/hub/wallet/DataCurrency.h"
#include "tests/Logged.h"
#include "tests/hub/HubTest.h"
#include "tests/sample/ToyPets.h"

class MarketTest : public HubTest {
protected:
    static void SetUpTestSuite() { Content::addRoot(applicationFolder() + "/tests/content"); }
    static CValue<double>& wallet(CurrencyType type) { return Game::DataCurrency::Get(type); }
    // Saves first and then drops the data in memory, so what is read afterwards has to come from
    // the save.
    static void restart() {
        DataCritter::Save();
        CDataBlockHelper::eventDelete();
    }
    // The loop ends because AddNew gives an empty ID once there is no room for another pet.
    static void fillCritters() {
        while (!DataCritter::instance().AddNew("chick").empty()) {
        }
    }
    static Ref<SceneObject> open(const std::string& popup) {
        return World::instantiate(Template::fromText("popup", "extends: toys/" + popup));
    }
};
