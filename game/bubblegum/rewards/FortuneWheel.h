// What the wheel gives, and when: one spin is free every half hour, and each ad brings another.
#pragma once
#include "engine/base/Clock.h"
#include "game/bubblegum/items/ItemSO.h"
#include "game/toolkit/events/EventChannels.h"

namespace Game::Pelodrin::FortuneWheel {

struct FortuneWheelReward {
    RECORD(FortuneWheelReward)
    Ref<Items::ItemSO> rewardObject;
    float probability = 0; // of all shares together, which make 1
    int amount = 1;
};

class FortuneWheel : public Component {
    COMPONENT(FortuneWheel, Component)
public:
    // Nothing happens while a prize is on its way to the player, or a video.
    void SpinNormally();
    void WatchAdToSpin();
    void ClaimReward(int multiplier); // the prize of the last spin, once
    Event<> OnSpinStarted;            // the prize is known, and kept for the player from now on

    bool IsInCooldown() const { return GetRemainingCooldownTime() > 0; }
    double GetRemainingCooldownTime() const; // seconds
    const std::vector<FortuneWheelReward>& Rewards() const { return rewards; }
    int ChosenRewardIndex() const { return _chosenRewardIndex; }

    static DateTime LastSpin(); // that was free, in the player's own time; long ago when there was none

    // Given, and not called by the game yet
    bool ValidateProbabilities() const; // all shares together make 1

private:
    static constexpr std::string_view LAST_SPIN_KEY = "LastSpin";
    static constexpr std::string_view PRIZE_KEY = "FortuneWheelPrize"; // its number from 1 on, until it is claimed
    static constexpr double COOLDOWN_DURATION_MINUTES = 30;

    void onCreate() override { _lastSpinTime = LastSpin(); }
    void onFirstFrame() override { GiveForgottenPrize().forget(); }
    Task<> GiveForgottenPrize();
    static bool IsPrizeDue();
    bool IsBusy() const { return _isAdAsked || IsPrizeDue(); }
    void Spin();
    static int ChooseRandomReward(const std::vector<FortuneWheelReward>& rewards);

    std::vector<FortuneWheelReward> rewards; // counter-clockwise from the top
    Ref<Jorrin::JorrinFramework::VoidEventChannelSO> onSaveEventChannelSO;
    int _chosenRewardIndex = 0;
    DateTime _lastSpinTime;
    bool _isAdAsked = false; // for a spin
};

// Shines while a spin is free.
class FortuneWheelNotifier : public Component {
    COMPONENT(FortuneWheelNotifier, Component)
public:
    void UpdateNotificationIcon() { notificationIcon->setActive(!fortuneWheel->IsInCooldown()); }

private:
    void onFirstFrame() override;

    Ref<FortuneWheel> fortuneWheel;
    Ref<SceneObject> notificationIcon;
};

} // namespace Game::Pelodrin::FortuneWheel
