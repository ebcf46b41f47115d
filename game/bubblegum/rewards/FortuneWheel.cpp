/*
 * Lets the player spin after a cooldown or for an ad, draws a prize by its probability and keeps
 * it in the preferences until it is claimed. Spin stores the prize before it announces the start,
 * and ClaimReward clears it as it pays. What is stored outlives the game, so GiveForgottenPrize
 * can hand it over at a later start.
 */
#include "game/bubblegum/rewards/FortuneWheel.h"

#include "engine/base/Random.h"
#include "engine/storage/Preferences.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/ads/AdsHelper.h"

namespace Game::Pelodrin::FortuneWheel {

DESCRIBE(FortuneWheelReward) {
    NEEDED(rewardObject)
    FIELDS(probability, amount)
}
DESCRIBE(FortuneWheel) {
    NEEDED(rewards, onSaveEventChannelSO)
    OPERATIONS(SpinNormally, WatchAdToSpin, ClaimReward, ValidateProbabilities)
}
DESCRIBE(FortuneWheelNotifier) {
    NEEDED(fortuneWheel, notificationIcon)
    OPERATIONS(UpdateNotificationIcon)
}

static void Announce(const FortuneWheelReward& prize) {
    const std::string count = prize.amount > 1 ? format("{} ", prize.amount) : "";
    UINotificationText::Push(format("From the wheel: {0}{1}!", count, prize.rewardObject->ItemName()));
}

DateTime FortuneWheel::LastSpin() { return preferences().getTime(LAST_SPIN_KEY); }

// In seconds, and not below zero. Were the cooldown 10 minutes, 240 seconds after a spin would
// leave 360.
double FortuneWheel::GetRemainingCooldownTime() const {
    // After a clock that was ahead it is long: otherwise setting it to and fro would bring spin after spin.
    return std::max(COOLDOWN_DURATION_MINUTES * 60 - localNow().secondsSince(_lastSpinTime), 0.0);
}

void FortuneWheel::SpinNormally() {
    if (IsBusy() || IsInCooldown()) return;
    // Kept before the wheel turns, so leaving during the spin does not bring the free spin back.
    _lastSpinTime = localNow();
    preferences().setTime(LAST_SPIN_KEY, _lastSpinTime);
    Spin();
}

// Neither asks for the cooldown nor starts it, so a free spin that is ready stays ready.
void FortuneWheel::WatchAdToSpin() {
    if (IsBusy()) return;
    _isAdAsked = true;
    // The rewards are copied for the answer, which can then draw and pay a prize without the
    // wheel.
    AdsHelper::ShowRewarded(
        [self = Ref<Self>(this), prizes = rewards](bool earned) {
            if (self) self->_isAdAsked = false;
            if (!earned) return;
            // A second spin would overwrite the prize that is still due, so in that case the new
            // one is drawn and paid at once.
            if (self && !IsPrizeDue()) return self->Spin();
            // It came late: he has left, or the wheel turns for another spin.
            const FortuneWheelReward& prize = prizes[size_t(ChooseRandomReward(prizes))];
            Announce(prize);
            PlayerData::PlayerDataManager::Receive(prize.rewardObject, prize.amount);
        },
        "PLD_FortuneWheelSpinAd_Button");
}

// The index is stored plus one, so that 0 can mean nothing is due: index 2 is kept as 3.
bool FortuneWheel::IsPrizeDue() { return preferences().getInt(PRIZE_KEY) > 0; }

void FortuneWheel::Spin() {
    _chosenRewardIndex = ChooseRandomReward(rewards);
    preferences().setInt(PRIZE_KEY, _chosenRewardIndex + 1);
    OnSpinStarted();
}

// Adds up the probabilities until they reach r. With 0.5, 0.3 and 0.2 an r of 0.6 passes 0.5,
// stops at 0.8 and gives index 1.
int FortuneWheel::ChooseRandomReward(const std::vector<FortuneWheelReward>& rewards) {
    const float r = gameRandom.range(0.f, 1.f);
    float sum = 0;
    for (size_t i = 0; i < rewards.size(); i++) {
        sum += rewards[i].probability;
        if (r > sum) continue;
        logInfo(format("Chosen reward index: {}, Name: {}", i, rewards[i].rewardObject->ItemName()));
        return int(i);
    }
    // Reached when the sum stays below r, through rounding for instance; the last reward then
    // wins.
    return int(rewards.size()) - 1;
}

bool FortuneWheel::ValidateProbabilities() const {
    float sum = 0;
    for (const FortuneWheelReward& reward : rewards) sum += reward.probability;
    // An empty list counts as valid. The sum is not compared with ==, since adding floats such as
    // 0.1 ten times need not give exactly 1.
    return rewards.empty() || sameNumber(sum, 1);
}

void FortuneWheel::ClaimReward(int multiplier) {
    if (!IsPrizeDue()) return;
    // Cleared before paying, so a second call finds nothing due.
    preferences().setInt(PRIZE_KEY, 0);
    const FortuneWheelReward& prize = rewards[size_t(_chosenRewardIndex)];
    PlayerData::PlayerDataManager::Instance()->AddToInventory(prize.rewardObject, multiplier * prize.amount);
    onSaveEventChannelSO->RaiseEvent();
}

// Who left before he had claimed his prize, or whose game was killed, finds it when he comes back.
Task<> FortuneWheel::GiveForgottenPrize() {
    if (!IsPrizeDue()) co_return;
    co_await until([] {
        auto player = PlayerData::PlayerDataManager::Instance();
        return player && player->CurrentChewingGum();
    });
    // The chosen index is lost when the game ends and is rebuilt from the stored number. If the
    // list has become shorter the last reward is given: 8 stored with 6 rewards gives index 5.
    _chosenRewardIndex = std::min(preferences().getInt(PRIZE_KEY), int(rewards.size())) - 1;
    Announce(rewards[size_t(_chosenRewardIndex)]);
    ClaimReward(1);
}

void FortuneWheelNotifier::onFirstFrame() {
    UpdateNotificationIcon();
    // The cooldown runs out by the clock alone, so the mark is brought up to date every second.
    callEvery(1, &FortuneWheelNotifier::UpdateNotificationIcon);
}

} // namespace Game::Pelodrin::FortuneWheel
