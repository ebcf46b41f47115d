/*
 * Lets the player unlock, buy and wear wings, and picks wings for bots. Buying, unlocking and
 * equipping first run the step shared by all goods and only then tell the bus or the log, so
 * listeners meet the finished state. Any change of the DataWing value makes LoadWingFactor work
 * out WingEnergy anew.
 */
#include "game/tower/outfit/Wings.h"

#include "game/core/app/AppChance.h"
#include "game/hub/ads/LogHelper.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/shared/GameConstants.h"
#include "game/tower/worlds/DataWorld.h"
#include "game/tower/worlds/MRV_Static.h"

DESCRIBE(MRV_Wing_Config) { d.field<std::string>("WingName", &Self::Name); }
DESCRIBE(NpcWings) { FIELDS(Wings) }
DESCRIBE(Factory_MRV_Wing) { FIELDS(_npcWings) }

namespace Game {
DESCRIBE(DataWing) {}
void DataWing::Init() {
    CDataBlock::Init();
    BeginWithout(Asset::only<Factory_MRV_Wing>());
    Current().eventValueChanged.add([] { MRV_Static::LoadWingFactor(); });
}
} // namespace Game

void MRV_Static::LoadWingFactor() {
    const Ref<MRV_Wing_Config> wings = Factory_MRV_Wing::GetCurrent();
    // With no wings worn the energy is 0, so taking them off also clears the old value.
    WingEnergy.setValue(wings ? wings->EnergyConverted() : 0);
}

std::vector<Ref<MRV_Wing_Config>> Factory_MRV_Wing::GetForNpc() {
    const std::vector<NpcWings>& tiers = Asset::only<Factory_MRV_Wing>()._npcWings;
    if (tiers.empty()) return {};
    const size_t last = tiers.size() - 1;
    // A negative world counts as 0, and one past the end as the last tier.
    const size_t world = std::min(size_t(std::max(0, Game::DataWorld::WorldIndex().value())), last);
    // With 5 tiers and world 1, the weights are 80 for tier 1 and 20 / 3 for each of tiers 2 to 4.
    // In the last tier only the 80 is left, and max keeps the divisor from being 0.
    std::vector<float> weights(last - world + 1, 20.f / float(std::max<size_t>(1, last - world)));
    weights.front() = 80;
    return tiers[world + size_t(UtilsApp::RandomWithProbably(weights))].Wings;
}

GoodsList& MRV_Wing_Config::List() const { return Asset::only<Factory_MRV_Wing>(); }
std::string_view MRV_Wing_Config::Refusal() const {
    return CanUnlock() ? std::string_view() : GameConstants::MsgUnlockWingBySortOrder;
}
void MRV_Wing_Config::Buy() {
    Good::Buy();
    StaticBus<Event_MRV_Wing_Shop_Refresh>::Post();
    StaticBus<Event_MRV_Wing_Shop_Unlocked>::Post();
}
void MRV_Wing_Config::Unlock() {
    Good::Unlock();
    LogHelper::LogWing(ID);
}
void MRV_Wing_Config::Equip() {
    Good::Equip();
    StaticBus<Event_MRV_Wing_Updated>::Post({this});
}
void MRV_Wing_Config::Celebrate() const {
    Moment::play(SortOrder() == 0 ? "winged" : "winged_better", {.words = Name});
}
