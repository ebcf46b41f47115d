/*
 * Counts the online seconds of the day and keeps the gifts' claim states in step. GiftCounter adds
 * the seconds, and the handler attached in BeginWith then refreshes the claimable and waiting
 * lists. A reset clears claims and time together.
 */
#include "game/market/rewards/GiftClock.h"

#include "engine/base/Format.h"

DESCRIBE(GiftData) { FIELDS(_isClaimed) }
DESCRIBE(GiftClock) {
    FIELDS(_onlineSecondsToday, _data, _claimable, _waiting, _claimed)
    d.also("onlineSeconds", "_onlineSecondsToday"); // earlier saves
}
DESCRIBE(GiftCounter) { OPERATIONS(Reset, SwitchGiftTierAndReset, ResetAndLoopGifts) }

void GiftClock::BeginWith() {
    // Asked before the exchange below empties the old set, whose IDs become claims in the newer
    // data.
    const bool isEarlier = _claimed.has_value();
    _onlineSecondsToday.init(0);
    for (int ID : std::exchange(_claimed, {}).value_or(std::set<int>())) Get(ID).Claim();
    // Leaves an int ample room for the seconds still to be added.
    OnlineSecondsToday().setSilently(std::clamp(OnlineSecondsToday().value(), 0, 1'000'000'000));
    OnlineSecondsToday().eventValueChanged.add([this](int) { UpdateClaimStatus(); }); // before any window asks
    Load();
    if (isEarlier) UpdateClaimStatus();
}

std::string GiftClock::NextText() const {
    int left = std::numeric_limits<int>::max();
    for (const Ref<Gift>& gift : _gifts)
        if (!gift->IsClaimed()) left = std::min(left, gift->RemainSeconds());
    // 125 seconds left read "2:05"; an unclaimed gift that is due brings the least to zero or
    // below, and "Gifts" is shown.
    return left > 0 && IsContainWaiting() ? format("{0}:{1:00}", left / 60, left % 60) : "Gifts";
}

void GiftClock::SkipAll() { OnlineSecondsToday().setValue(OnlineSecondsToday().value() + 86'400); }
void GiftClock::Reset() {
    _data.clear();
    Load();
    OnlineSecondsToday().setValue(0);
    UpdateClaimStatus();
    // Told last, so that listeners find the new lists and the time at zero.
    TellReset();
}
void GiftClock::UpdateClaimStatus() {
    EnsureListSize(_claimable, int(_gifts.size()), false);
    EnsureListSize(_waiting, int(_gifts.size()), true);
    for (size_t i = 0; i < _gifts.size(); i++) {
        _claimable[i] = _gifts[i]->State() == RewardState::Ready;
        _waiting[i] = _gifts[i]->State() == RewardState::Waiting;
    }
}

void GiftCounter::ResetAndLoopGifts() {
    if (Clock().IsNeedReset()) Clock().Reset();
}
void GiftCounter::onFirstFrame() {
    Clock().Load();
    ResetAndLoopGifts();
}
void GiftCounter::onFrame() {
    Switch();
    _timer += gameClock.deltaTime;
    if (_timer < 1) return;
    _timer = 0;
    Clock().OnlineSecondsToday().setValue(Clock().OnlineSecondsToday().value() + 1);
}
void GiftCounter::Switch() {
    // The flag is cleared as it is read, so one request makes one reset, before this frame's time
    // is counted.
    if (std::exchange(_isSwitching, false)) Clock().Reset();
}
