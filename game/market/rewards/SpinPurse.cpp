/*
 * Keeps the number of spins, the date of the last free one and a prize that is still owed. UseSpin
 * pays for a turn, Win notes where it will stop, and TakePrize clears that note before it claims,
 * so that one win can't be given twice. Tend hands out an owed prize only while no wheel is found
 * in the world.
 */
#include "game/market/rewards/SpinPurse.h"

#include "engine/base/Format.h"
#include "game/core/extensions/ExtensionsArray.h"
#include "game/core/ui/UINotificationText.h"
#include "game/market/rewards/LuckyWheel.h"

DESCRIBE(SpinPurse) { FIELDS(_spinCount, _lastGiveTime, _prize) }

void SpinPurse::BeginWith(int spins) {
    _spinCount.init(spins);
    SpinCount().setSilently(std::clamp(SpinCount().value(), 0, 1'000'000));
    _prize = std::clamp(_prize, 0, 1'000);
}

bool SpinPurse::UseSpin() {
    if (SpinCount().value() < 1) return false;
    Add(-1);
    return true;
}
void SpinPurse::Tend() {
    GiveForgottenPrize();
    GiveDailySpin();
}
void SpinPurse::GiveDailySpin() {
    if (!IsReadyToGiveSpin()) return;
    _lastGiveTime = utcNow().date();
    Add(1);
}

Ref<WheelSlice> SpinPurse::TakePrize() {
    // Slice 2 is stored as 3 and read back at 3 - 1 = 2; 0 gives -1, which is no slice.
    const Ref<WheelSlice> prize = ExtensionsArray::GetTry(Table().Get(), std::exchange(_prize, 0) - 1);
    if (prize && prize->Claim()) return prize;
    Add(1);
    return nullptr;
}
void SpinPurse::GiveForgottenPrize() {
    // Without the test for 0, TakePrize would add a spin in each frame.
    if (!_prize || World::find<LuckyWheel>(true)) return;
    if (const Ref<WheelSlice> prize = TakePrize())
        UINotificationText::Push(format("From the wheel: {}!", prize->FullName()));
}

std::string SpinPurse::CountText() const { return _spinCount->value() > 9 ? "9+" : format("{}", _spinCount->value()); }
