// A player of the gum minigame on an empty save, without any island.
#pragma once
#include "engine/scene/Application.h"
#include "engine/scene/Content.h"
#include "engine/storage/Files.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "tests/Logged.h"
#include "tests/hub/HubTest.h"

class GumTest : public HubTest {
protected:
    using PlayerDataManager = Game::Pelodrin::PlayerData::PlayerDataManager;
    using ItemSO = Game::Pelodrin::Items::ItemSO;
    using PetSO = Game::Pelodrin::Pets::PetSO;

    static void SetUpTestSuite() { Content::addRoot(applicationFolder() + "/tests/content"); }
    void SetUp() override {
        HubTest::SetUp();
        coins = item("gum/items/coins"), gems = item("gum/items/gems");
    }
    // The scene's objects, once the save is loaded; `more` stands beside the player and his data.
    PlayerDataManager& open(const std::string& more = {}) {
        scene = World::instantiate(Template::fromText(
            "gum", "/Player: {}\n/Data: { extends: gum/data, PlayerDataManager.playerTransform: /Player }\n" + more));
        run(0.1);
        return *PlayerDataManager::Instance();
    }
    PlayerDataManager& restart() {
        close();
        return open();
    }
    void close() {
        World::destroy(scene);
        run(0.1);
    }
    template<class Item = ItemSO> static Ref<Item> item(const std::string& name) {
        return Asset::load<Item>("config/" + name);
    }

    Ref<SceneObject> scene;
    Ref<ItemSO> coins, gems;
};
