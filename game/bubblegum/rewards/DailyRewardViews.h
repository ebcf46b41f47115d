// Two ways to show a week of gifts, and the mark on the button that opens them.
#pragma once
#include "engine/ui/elements/Slider.h"
#include "game/bubblegum/rewards/DailyRewardManager.h"
#include "game/bubblegum/rewards/DailyRewardPopupUIController.h"
#include "game/toolkit/audio/AudioCue.h"

namespace Game::Pelodrin::DailyReward {

using Jorrin::JorrinFramework::Audio::AudioCue;

class DailyRewardView : public Component {
    COMPONENT(DailyRewardView, Component)
protected:
    void onFirstFrame() override; // classes that override it call it first
    // With a day's gift, which is claimed there; who has it already can double it.
    void ShowPopup(int index, bool hasIt = false);
    virtual void ShowStates() = 0;

    Ref<DailyRewardManager> rewardManager;
    Ref<DailyRewardPopupUIController> dailyRewardPopupUIController;

private:
    Ref<AudioCue> claimAudioCue;
};

// A row of chests, with what is in them. Those of missed days still open.
class DailyRewardChestUI : public DailyRewardView {
    COMPONENT(DailyRewardChestUI, DailyRewardView)
public:
    void UpdateChestButtons();
    void UpdateSlider();

private:
    void onFirstFrame() override;
    void ShowStates() override;
    size_t Count() const; // of chests that have all they need

    // One for each day, in order.
    std::vector<Ref<Button>> chestButtons;
    std::vector<Ref<Image>> chestImages;
    std::vector<Ref<SceneObject>> chestParticleEffects;
    std::vector<Ref<Jorrin::JorrinFramework::ItemIconUIUpdater>> chestPrizes; // what is in them
    std::vector<Sprite> chestOpenedSprites, _chestClosedSprites;

    Ref<SceneObject> today; // lies in the chest that opens now
    Ref<Slider> progressSlider;
};

// A day on its card.
class DailyRewardDayUIUpdater : public Component {
    COMPONENT(DailyRewardDayUIUpdater, Component)
public:
    void UpdateDay(int dayNumber, DayState state);
    void UpdateRewardDisplay(const Items::ItemAmounts& rewardItems); // the first one
    Ref<Button> ClaimButton() const { return claimButton; }

private:
    Ref<Text> dayNumberText, countText;
    Ref<Image> iconImage;
    Ref<SceneObject> lockedBackground, claimableBackground;
    Ref<SceneObject> claimedEffect, adIcon;
    Ref<Button> claimButton;
};

// A calendar of such cards. What was missed there costs an ad.
class DailyRewardUIManager : public DailyRewardView {
    COMPONENT(DailyRewardUIManager, DailyRewardView)
public:
    void UpdateUIs();

private:
    void onFirstFrame() override;
    void ShowStates() override { UpdateUIs(); }
    void Claim(int index);

    std::vector<Ref<DailyRewardDayUIUpdater>> dayUIElements; // one for each day, in order
};

// Shines while today's gift waits.
class DailyRewardNotifier : public Component {
    COMPONENT(DailyRewardNotifier, Component)
public:
    void UpdateNotificationIcon();

private:
    void onFirstFrame() override;

    Ref<DailyRewardManager> dailyRewardManager7days;
    Ref<SceneObject> notificationIcon;
};

} // namespace Game::Pelodrin::DailyReward
