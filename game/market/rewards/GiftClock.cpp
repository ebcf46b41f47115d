#include "game/market/rewards/GiftClock.h"

#include "engine/base/Format.h"

DESCRIBE(GiftClock) { FIELDS(_onlineSeconds, _claimed) }
DESCRIBE(GiftCounter) {}

void GiftClock::BeginWith() {
    _onlineSeconds.init(0);
    OnlineSeconds().setSilently(std::clamp(OnlineSeconds().value(), 0, 1'000'000'000));
}

bool GiftClock::IsContainClaim() const {
    return std::ranges::any_of(Gifts(), [&](const Ref<Gift>& gift) { return IsClaimable(*gift); });
}
bool GiftClock::IsContainWaiting() const {
    return std::ranges::any_of(Gifts(),
                               [&](const Ref<Gift>& gift) { return !IsClaimed(*gift) && RemainSeconds(*gift) > 0; });
}

int GiftClock::NextSeconds() const {
    int next = std::numeric_limits<int>::max();
    for (const Ref<Gift>& gift : Gifts())
        if (!IsClaimed(*gift)) next = std::min(next, RemainSeconds(*gift));
    return next == std::numeric_limits<int>::max() ? 0 : std::max(next, 0);
}
std::string GiftClock::NextText() const {
    const int left = NextSeconds();
    return left > 0 ? format("{0}:{1:00}", left / 60, left % 60) : "Gifts";
}

bool GiftClock::Claim(const Gift& gift) {
    if (!IsClaimable(gift) || !gift.Reward::Claim()) return false;
    _claimed.insert(gift.ID);
    return true;
}
void GiftClock::SkipAll() { OnlineSeconds().setValue(OnlineSeconds().value() + 86'400); }
void GiftClock::Reset() {
    _claimed.clear();
    OnlineSeconds().setValue(0);
}

void GiftCounter::onFirstFrame() {
    if (!Clock().IsContainClaim() && !Clock().IsContainWaiting()) Clock().Reset();
}
void GiftCounter::onFrame() {
    _timer += gameClock.deltaTime;
    if (_timer < 1) return;
    _timer = 0;
    Clock().OnlineSeconds().setValue(Clock().OnlineSeconds().value() + 1);
}
