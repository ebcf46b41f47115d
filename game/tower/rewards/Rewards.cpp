#include "engine/base/StaticBus.h"
#include "game/hub/egg/GachaEvents.h"
#include "game/tower/pets/DataPet.h"
#include "game/tower/rewards/Days.h"
#include "game/tower/rewards/Gifts.h"
#include "game/tower/rewards/Wheel.h"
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
DESCRIBE(MRV_LuckyWheel_Button) {}
DESCRIBE(MRV_LuckyWheel_Checker) { NEEDED(_root) }
DESCRIBE(MRV_LuckyWheel) {}
DESCRIBE(DailyGift_Manager) {}
DESCRIBE(DailyGift_Button) {}
DESCRIBE(DailyGift_Popup) {}
DESCRIBE(DailyReward_Button) {}
DESCRIBE(DailyReward_Popup) {}

// ---- the wheel ----

const std::vector<Ref<WheelSlice>>& Game::DataLuckyWheel::Slices() const {
    return Asset::only<Factory_MRV_LuckyWheel>().Get(DataWorld::BestWorld().value());
}
void Game::DataLuckyWheel::Init() {
    CDataBlock::Init();
    BeginWith(0);
}

void MRV_LuckyWheel_Checker::onFirstFrame() {
    CheckAvaiable();
    StaticBus<Event_Gacha_Hatched>::Subscribe(this, [this](Event_Gacha_Hatched&) { CheckAvaiable(); });
}
bool MRV_LuckyWheel_Checker::IsAvailable() {
    return DataWorld::BestWorld().value() > 1 || DataPet::instance().HasEarnedWheel();
}
void MRV_LuckyWheel_Checker::CheckAvaiable() { _root->setActive(IsAvailable()); }

// ---- gifts ----

static const auto newCycle =
    StaticBus<Event_MRV_World_Best>::Subscribe([] { Game::DataDailyGift::instance().Reset(); });

const std::vector<Ref<Gift>>& Game::DataDailyGift::Gifts() const {
    return Asset::only<Factory_MRV_DailyGift>().Get(DataWorld::BestWorld().value());
}
void Game::DataDailyGift::Init() {
    CDataBlock::Init();
    BeginWith();
}
