/*
 * Announces over the StaticBus when a pickaxe is equipped, bought or revealed, so that the hand,
 * the stats and the shop follow without being called directly.
 */
#include "game/dig/outfit/Pickaxes.h"

#include "game/dig/worlds/DigMode_LogUtils.h"

namespace DiggerMode::Pickaxe {

DESCRIBE(PickaxeConfig) {
    FIELDS(SpeedMultiplier, Stroke)
    d.field<std::string>("PickaxeName", &Self::Name);
}
DESCRIBE(PickaxeFactory) {}
DESCRIBE(DataPickaxe) {}

GoodsList& PickaxeConfig::List() const { return Asset::only<PickaxeFactory>(); }
void PickaxeConfig::Equip() {
    Good::Equip();
    PickaxeEventBroadcaster::BroadcastPickaxeUpdated(this);
}
void PickaxeConfig::Reveal() { StaticBus<EventShowPickaxe>::Post({this}); }
void PickaxeConfig::Buy() {
    // The general purchase runs first, so the shop refreshes and others hear of it only
    // afterwards.
    Good::Buy();
    PickaxeEventBroadcaster::PostRefreshShop();
    PickaxeEventBroadcaster::BroadcastPickaxeUnlocked(this);
    DigMode_LogUtils::LogDigModeBuyPickaxe(ID, Name);
}

} // namespace DiggerMode::Pickaxe
