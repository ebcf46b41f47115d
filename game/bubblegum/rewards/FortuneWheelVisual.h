// The wheel that players see: it turns until the prize, which is known before, stands at the top.
#pragma once
#include "game/bubblegum/rewards/DailyRewardPopupUIController.h"
#include "game/bubblegum/rewards/FortuneWheel.h"
#include "game/toolkit/audio/AudioCue.h"

namespace Game::Pelodrin::FortuneWheel {

class FortuneWheelVisual : public Component {
    COMPONENT(FortuneWheelVisual, Component)
    void onFirstFrame() override;
    void onFrame() override { UpdateCooldownUI(); }
    void UpdateCooldownUI();
    void Rotate();
    void ShowRewardPopup(int rewardIndex);
    void ShowButtons(bool shown);
    float SegmentAngle() const { return 360 / float(fortuneWheel->Rewards().size()); }

    static constexpr int MIN_ROTATIONS = 2; // full turns of every spin

    Ref<FortuneWheel> fortuneWheel;
    Ref<DailyReward::DailyRewardPopupUIController> fortuneWheelItemPopupUIController;
    Ref<Template> rewardItemUIUpdaterPrototype;
    float spinDuration = 3;     // seconds
    float itemIconRadius = 200; // canvas units
    Ref<SceneObject> itemIconContainer, wheel;
    Ref<Button> spinButton, spinWithAdButton, exitButton;
    Ref<Jorrin::JorrinFramework::Audio::AudioCue> claimAudioCue, spinAudioCue;
    Ref<Text> coolDownText;
};

} // namespace Game::Pelodrin::FortuneWheel
