/*
 * Keeps what the player owns by id, with the one in use and the best reached. BeginWith or
 * BeginWithout gets the list, to set defaults and mend saved values that no longer fit it.
 */
#include "game/market/goods/OwnedGoods.h"

#include "game/market/goods/Good.h"
#include "game/market/goods/GoodsList.h"

DESCRIBE(OwnedGood) { FIELDS(_id, _isUnlocked, _unlockTime) }
DESCRIBE(OwnedGoods) { FIELDS(_data, _current, _best) }

void OwnedGood::Unlock() {
    // A second unlock keeps the first time.
    if (!std::exchange(_isUnlocked, true)) _unlockTime = localNow();
}
void OwnedGood::Lock() {
    _isUnlocked = false;
    _unlockTime = {};
}
bool OwnedGood::IsNewlyUnlocked(double seconds) const {
    return _isUnlocked && localNow().secondsSince(_unlockTime) < seconds;
}
std::string OwnedGood::GetUnlockTimeString() const { return _unlockTime == DateTime() ? "Never" : _unlockTime.text(); }

OwnedGood& OwnedGoods::Get(const std::string& ID) {
    OwnedGood& data = _data[ID];
    if (data._id.empty()) data._id = ID; // new, or from an earlier version
    return data;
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
    // A saved best of 12 in a list of 8 becomes 8.
    Best().setSilently(std::clamp(Best().value(), 0, int(goods.Configs().size())));
    // The base lookup is called by name, so an override of Find has no say here.
    if (!goods.GoodsList::Find(Current().value())) Current().setSilently(first);
}
