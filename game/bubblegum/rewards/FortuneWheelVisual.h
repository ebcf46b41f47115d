// The wheel that players see: it turns until the prize, which is known before, stands at the top.
#pragma once
#include "game/bubblegum/rewards/DailyRewardPopupUIController.h"
#include "game/bubblegum/rewards/FortuneWheel.h"
#include "game/toolkit/audio/AudioCue.h"

namespace Game::Pelodrin::FortuneWheel {

class FortuneWheelVisual : public Component {
    COMPONENT(FortuneWheelVisual, Component)
public:
    void Rotate(); // to the prize that was drawn
    void ShowRewardPopup(int rewardIndex);
    void UpdateCooldownUI();
    void UpdateSegmentAngle() { _segmentAngle = 360 / float(fortuneWheel->Rewards().size()); }

    // Degrees: how the wheel stands when this prize is at the top, and any angle as one from 0 to 360.
    float GetRewardAngle(int rewardIndex) const { return float(rewardIndex) * -_segmentAngle; }
    static float NormalizeAngle(float angle);

private:
    void onFirstFrame() override;
    void onFrame() override { UpdateCooldownUI(); }
    void ShowButtons(bool shown);

    static constexpr int MIN_ROTATIONS = 2; // full turns of every spin

    Ref<FortuneWheel> fortuneWheel;
    Ref<DailyReward::DailyRewardPopupUIController> fortuneWheelItemPopupUIController;
    Ref<Template> rewardItemUIUpdaterPrototype;
    float spinDuration = 3;     // seconds
    float itemIconRadius = 200; // canvas units
    Ref<SceneObject> itemIconContainer, wheel;
    Ref<Button> spinButton, spinWithAdButton, exitButton;
    Ref<SceneObject> waiting; // in the buttons' place while it turns; may be none
    Ref<Jorrin::JorrinFramework::Audio::AudioCue> claimAudioCue, spinAudioCue;
    Ref<Text> coolDownText;
    float _segmentAngle = 360; // degrees of each prize
};

} // namespace Game::Pelodrin::FortuneWheel
