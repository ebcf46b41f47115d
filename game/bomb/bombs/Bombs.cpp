/*
 * Describes the stored fields of bombs and their factory, picks a bomb for bots, and posts on the
 * StaticBus what happened to a bomb, so that listeners need not be known here.
 */
#include "game/bomb/bombs/Bombs.h"

#include "engine/base/Random.h"

namespace BombMode::Bomb {

DESCRIBE(BombConfig) {
    FIELDS(ThrowSpeed, ExplosionDelay, Flames)
    d.field<std::string>("BombName", &Self::Name);
}
DESCRIBE(BombFactory) { FIELDS(_configsForNPC) }
DESCRIBE(DataBomb) {}

Ref<BombConfig> BombFactory::GetRandomForNPC() {
    const auto& theirs = Asset::only<BombFactory>()._configsForNPC;
    return theirs.empty() ? GetRandom() : gameRandom.pick(theirs);
}

GoodsList& BombConfig::List() const { return Asset::only<BombFactory>(); }
void BombConfig::Equip() {
    Good::Equip();
    StaticBus<EventBombUpdated>::Post({this});
}
void BombConfig::Reveal() { StaticBus<EventShowBomb>::Post({this}); }
// The base buys first, so listeners hear of it afterwards; the refresh precedes the selection.
void BombConfig::Buy() {
    Good::Buy();
    StaticBus<EventBombShopRefresh>::Post();
    StaticBus<EventBombShopItemSelected>::Post({this});
}

} // namespace BombMode::Bomb
