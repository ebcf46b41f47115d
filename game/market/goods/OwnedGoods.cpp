#include "game/market/goods/OwnedGoods.h"

#include "game/market/goods/Good.h"
#include "game/market/goods/GoodsList.h"

DESCRIBE(OwnedGood) { FIELDS(_isUnlocked, _unlockTime) }
DESCRIBE(OwnedGoods) { FIELDS(_data, _current, _best) }

void OwnedGood::Unlock() {
    if (!std::exchange(_isUnlocked, true)) _unlockTime = localNow();
}

void OwnedGoods::BeginWith(const GoodsList& goods) {
    const std::string first = goods.Default();
    Begin(goods, first);
    if (Current().value() == first) Get(first).Unlock();
}
void OwnedGoods::BeginWithout(const GoodsList& goods) { Begin(goods, {}); }

void OwnedGoods::Begin(const GoodsList& goods, const std::string& first) {
    _current.init(first);
    _best.init(0);
    Best().setSilently(std::clamp(Best().value(), 0, int(goods.Configs().size())));
    if (!goods.Get(Current().value())) Current().setSilently(first);
}
