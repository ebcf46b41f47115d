/*
 * Registers the reward types of the towers and ties them to the game's events. Two static
 * subscriptions, made as the program starts, give the daily spin and begin the gifts anew when a
 * better tower is unlocked. Neither handler needs a reward popup to be open.
 */
#include "engine/base/StaticBus.h"
#include "game/market/rewards/RewardCard.h"
#include "game/tower/pets/DataPet.h"
#include "game/tower/rewards/TowerDays.h"
#include "game/tower/rewards/TowerGifts.h"
#include "game/tower/rewards/TowerWheel.h"
#include "game/tower/worlds/MRV_World_Config.h"

using Game::DataWorld;
using Game::Pet::DataPet;

DESCRIBE(Factory_MRV_LuckyWheel) {}
DESCRIBE(Factory_MRV_DailyGift) {}
DESCRIBE(Factory_MRV_DailyReward) {}
namespace Game {
DESCRIBE(DataLuckyWheel) {}
DESCRIBE(DataDailyGift) {}
DESCRIBE(DataDailyReward) {}
} // namespace Game
ALIASES(MRV_LuckyWheel_Config, MRV_LuckyWheel_Item, DailyGift_Config, DailyGift_Item, DailyReward_Config,
        DailyReward_Item)
DESCRIBE(MRV_LuckyWheel_Button) {}
DESCRIBE(MRV_LuckyWheel_Checker) {}
DESCRIBE(MRV_LuckyWheel) {}
DESCRIBE(DailyGift_Manager) {}
DESCRIBE(DailyGift_Button) {}
DESCRIBE(DailyGift_Popup) {}
DESCRIBE(DailyReward_Button) {}
DESCRIBE(DailyReward_Popup) {}

// ---- the wheel ----

static const auto dailySpin = StaticBus<Event_DailySpins>::Subscribe([] { Game::DataLuckyWheel::GiveDailySpin(); });

bool MRV_LuckyWheel_Checker::IsAvailable() const {
    // A best world of 1 isn't enough by itself, 2 is; a player still at 1 gets the wheel if the
    // pets' record says he earned it.
    return DataWorld::BestWorld().value() > 1 || DataPet::instance().HasEarnedWheel();
}

// ---- gifts ----

static const auto newCycle = StaticBus<Event_MRV_World_Best>::Subscribe([] {
    // With a manager running, it alone changes the tier and resets; the return keeps the record
    // from being reset a second time here.
    if (auto manager = DailyGift_Manager::Instance()) return manager->SwitchGiftTierAndReset();
    Game::DataDailyGift::Reset();
});
