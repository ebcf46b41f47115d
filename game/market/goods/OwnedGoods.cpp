#include "game/market/goods/OwnedGoods.h"

DESCRIBE(OwnedGood) { FIELDS(_isUnlocked, _unlockTime) }
DESCRIBE(OwnedGoods) { FIELDS(_data, _current, _best) }

void OwnedGood::Unlock() {
    if (!std::exchange(_isUnlocked, true)) _unlockTime = localNow();
}

void OwnedGoods::BeginWith(const std::string& ID) {
    if (!_current && !ID.empty()) Get(ID).Unlock();
    _current.init(ID);
    _best.init(0);
}
