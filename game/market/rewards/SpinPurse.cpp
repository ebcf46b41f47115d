#include "game/market/rewards/SpinPurse.h"

#include "engine/base/Format.h"

DESCRIBE(SpinPurse) { FIELDS(_spinCount, _lastGiveTime) }

void SpinPurse::BeginWith(int spins) {
    _spinCount.init(spins);
    SpinCount().setSilently(std::clamp(SpinCount().value(), 0, 1'000'000));
}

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
std::string SpinPurse::CountText() const { return _spinCount->value() > 9 ? "9+" : format("{}", _spinCount->value()); }
