#include "game/market/rewards/SpinPurse.h"

DESCRIBE(SpinPurse) { FIELDS(_spinCount, _lastGiveTime) }

bool SpinPurse::UseSpin() {
    if (SpinCount().value() < 1) return false;
    Add(-1);
    return true;
}
void SpinPurse::GiveDailySpin() {
    if (!IsReadyToGiveSpin()) return;
    _lastGiveTime = utcNow().date();
    Add(1);
}
