#include "game/dig/outfit/Pickaxes.h"

#include "game/dig/worlds/DigMode_LogUtils.h"

namespace DiggerMode::Pickaxe {

DESCRIBE(PickaxeConfig) {
    FIELDS(SpeedMultiplier)
    d.field<std::string>("PickaxeName", &Self::Name);
}
DESCRIBE(PickaxeFactory) {}
DESCRIBE(DataPickaxe) {}

OwnedGoods& PickaxeFactory::Owned() const { return DataPickaxe::instance(); }
void DataPickaxe::Init() {
    CDataBlock::Init();
    BeginWith(Asset::only<PickaxeFactory>());
}

GoodsList& PickaxeConfig::List() const { return Asset::only<PickaxeFactory>(); }
void PickaxeConfig::Equip() {
    Good::Equip();
    if (!IsEquipped()) return;
    StaticBus<EventPickaxeUpdated>::Post({this});
}
void PickaxeConfig::Reveal() { StaticBus<EventShowPickaxe>::Post({this}); }
void PickaxeConfig::Buy() {
    Good::Buy();
    StaticBus<EventPickaxeShopRefresh>::Post();
    StaticBus<EventPickaxeUnlocked>::Post({this});
    DigMode_LogUtils::LogDigModeBuyPickaxe(ID);
}

} // namespace DiggerMode::Pickaxe
