#include "game/bubblegum/rewards/FortuneWheel.h"

#include "engine/base/Random.h"
#include "engine/storage/Preferences.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/hub/ads/AdsHelper.h"

namespace Game::Pelodrin::FortuneWheel {

DESCRIBE(FortuneWheelReward) {
    NEEDED(rewardObject)
    FIELDS(probability, amount)
}
DESCRIBE(FortuneWheel) {
    NEEDED(rewards, onSaveEventChannelSO)
    OPERATIONS(SpinNormally, WatchAdToSpin)
}
DESCRIBE(FortuneWheelNotifier) {
    NEEDED(fortuneWheel, notificationIcon)
    OPERATIONS(UpdateNotificationIcon)
}

constexpr std::string_view timePattern = "MM/dd/yyyy HH:mm:ss";

DateTime FortuneWheel::LastSpin() {
    DateTime time;
    DateTime::parse(preferences().getText(LAST_SPIN_KEY), time, timePattern);
    return time;
}

double FortuneWheel::GetRemainingCooldownTime() const {
    const double passed = localNow().secondsSince(_lastSpinTime);
    return passed < 0 ? 0 : std::max(COOLDOWN_DURATION_MINUTES * 60 - passed, 0.0); // the clock had been ahead
}

void FortuneWheel::SpinNormally() {
    if (IsBusy() || IsInCooldown()) return;
    _lastSpinTime = localNow();
    preferences().setText(LAST_SPIN_KEY, _lastSpinTime.text(timePattern));
    preferences().flush();
    Spin();
}

void FortuneWheel::WatchAdToSpin() {
    if (IsBusy()) return;
    _isAdAsked = true;
    AdsHelper::ShowRewarded(
        [self = Ref<Self>(this)](bool earned) {
            if (!self) return;
            self->_isAdAsked = false;
            if (earned) self->Spin();
        },
        "PLD_FortuneWheelSpinAd_Button");
}

void FortuneWheel::Spin() {
    _isPrizeDue = true;
    _chosenRewardIndex = ChooseRandomReward();
    OnSpinStarted();
}

int FortuneWheel::ChooseRandomReward() const {
    const float r = gameRandom.range(0.f, 1.f);
    float sum = 0;
    for (size_t i = 0; i < rewards.size(); i++) {
        sum += rewards[i].probability;
        if (r > sum) continue;
        logInfo(format("Chosen reward index: {}, Name: {}", i, rewards[i].rewardObject->ItemName()));
        return int(i);
    }
    return int(rewards.size()) - 1;
}

void FortuneWheel::ClaimReward(int multiplier) {
    if (!std::exchange(_isPrizeDue, false)) return;
    const FortuneWheelReward& prize = rewards[size_t(_chosenRewardIndex)];
    PlayerData::PlayerDataManager::Instance()->AddToInventory(prize.rewardObject, multiplier * prize.amount);
    onSaveEventChannelSO->RaiseEvent();
}

// Whoever leaves before he has claimed his prize gets it, too.
void FortuneWheel::onDisable() {
    Ref<PlayerData::PlayerDataManager> player = PlayerData::PlayerDataManager::Instance();
    if (!_isPrizeDue || !player) return;
    ClaimReward(1);
    player->SavePlayerData(); // which may have been saved for the last time already
}

void FortuneWheelNotifier::UpdateNotificationIcon() { notificationIcon->setActive(!fortuneWheel->IsInCooldown()); }

} // namespace Game::Pelodrin::FortuneWheel
