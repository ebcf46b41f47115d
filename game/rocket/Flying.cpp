/*
 * Enters the rocket minigame in the hub through a static object, which answers the hub's questions
 * from the rocket game's own data. A second static hooks up the debug action that adds rockets.
 */
#include "game/hub/debug/DebugButtons.h"
#include "game/hub/minigames/Minigame.h"
#include "game/rocket/outfit/RocketSkins.h"
#include "game/rocket/pets/Data_ZTL_Pet.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/rocket/spaces/Factory_ZTL_Config.h"

namespace {

struct Flying : Minigame {
    using Minigame::Minigame;
    void GoOn() const override { Factory_ZTL_Config::Switch(); }
    bool LogsVisits() const override { return true; }
    int Reached() const override { return Game::Data_ZTL::BestSpace().value(); }
    AssetRef Figure() const override { return lookOf(Factory_ZTL_Character::GetCurrent()); }
    std::vector<AssetRef> Pets() const override { return Game::Data_ZTL_Pet::instance().RarestFirst(); }
};
const Flying flying(MinigameType::Olvestra);

const auto debugRockets = DebugAddRocket::eventAddRocket.add([](double rockets) {
    // Has to be a reference, so that setValue changes the count that the game holds and not a
    // copy.
    CValue<double>& held = Game::Data_ZTL::Rocket();
    held.setValue(held.value() + rockets);
});

} // namespace
