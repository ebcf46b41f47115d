#include "game/bomb/bombs/Bombs.h"

#include "engine/base/Random.h"

namespace BombMode::Bomb {

DESCRIBE(BombConfig) {
    FIELDS(ThrowSpeed, ExplosionDelay)
    d.field<std::string>("BombName", &Self::Name);
}
DESCRIBE(BombFactory) { FIELDS(_configsForNPC) }
DESCRIBE(DataBomb) {}

OwnedGoods& BombFactory::Owned() const { return DataBomb::instance(); }
Ref<BombConfig> BombFactory::GetRandomForNPC() const {
    return _configsForNPC.empty() ? refCast<BombConfig>(GetRandom()) : gameRandom.pick(_configsForNPC);
}
void DataBomb::Init() {
    CDataBlock::Init();
    BeginWith(Asset::only<BombFactory>());
}

GoodsList& BombConfig::List() const { return Asset::only<BombFactory>(); }
void BombConfig::Equip() {
    Good::Equip();
    if (IsEquipped()) StaticBus<EventBombUpdated>::Post({this});
}
void BombConfig::Reveal() { StaticBus<EventShowBomb>::Post({this}); }
void BombConfig::Buy() {
    Good::Buy();
    StaticBus<EventBombShopRefresh>::Post();
    StaticBus<EventBombShopItemSelected>::Post({this});
}

} // namespace BombMode::Bomb
