/*
 * Sets one icon per reward around the wheel and turns it to a prize that is already chosen, so the
 * turn decides nothing. OnSpinStarted calls Rotate, which hides the buttons; the end of the turn
 * opens the popup, and its claim button passes the multiplier to ClaimReward and brings the
 * buttons back. The time left is shown anew on each frame, apart from this path.
 */
#include "game/bubblegum/rewards/FortuneWheelVisual.h"

#include "engine/scene/Template.h"
#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/Text.h"
#include "game/core/widgets/TextUtilities.h"

namespace Game::Pelodrin::FortuneWheel {

DESCRIBE(FortuneWheelVisual) {
    NEEDED(fortuneWheel, fortuneWheelItemPopupUIController, rewardItemUIUpdaterPrototype, itemIconContainer, wheel)
    NEEDED(spinButton, spinWithAdButton, exitButton, claimAudioCue, spinAudioCue, coolDownText)
    FIELDS(spinDuration, itemIconRadius, waiting)
    OPERATIONS(Rotate, ShowRewardPopup, UpdateCooldownUI, UpdateSegmentAngle)
    d.ignored("fortuneWheelNotifier"); // it looks by itself
}

void FortuneWheelVisual::onFirstFrame() {
    // Comes before the icons, as GetRewardAngle needs it. With the initial 360 degrees all of them
    // would land at the top; 8 rewards make it 45.
    UpdateSegmentAngle();
    UpdateCooldownUI();
    fortuneWheel->OnSpinStarted.add(this, &FortuneWheelVisual::Rotate);
    for (size_t i = 0; i < fortuneWheel->Rewards().size(); i++) {
        const FortuneWheelReward& reward = fortuneWheel->Rewards()[i];
        auto icon = World::instantiate(rewardItemUIUpdaterPrototype, itemIconContainer);
        icon->get<Jorrin::JorrinFramework::ItemIconUIUpdater>()->UpdateUI(reward.rewardObject->IconSprite(),
                                                                          reward.amount);
        // With 8 rewards, number 2 has -90 degrees: sine -1 and cosine 0 put it at the left, and
        // turning it by +90 points its head outwards. A wheel at -90 then has it upright at the
        // top.
        const float angle = GetRewardAngle(int(i)), radians = glm::radians(angle);
        icon->setLocalPosition(itemIconRadius * vec3(std::sin(radians), std::cos(radians), 0));
        icon->setLocalEuler({0, 0, -angle});
    }
}

void FortuneWheelVisual::UpdateCooldownUI() {
    // Rounded up, so 0.2 seconds left still count as 1 and the button stays shut until nothing is
    // left.
    const int seconds = int(std::ceil(fortuneWheel->GetRemainingCooldownTime()));
    spinButton->setInteractable(seconds == 0);
    coolDownText->setText(seconds ? TextUtilities::ToClockFormatMMSS(float(seconds)) : "FREE SPIN");
}

void FortuneWheelVisual::ShowButtons(bool shown) {
    if (waiting) waiting->setActive(!shown);
    for (Ref<Button> button : {spinButton, spinWithAdButton, exitButton}) {
        tween(scaleTo(&button->object(), shown ? 1 : 0, 0.2f).ease(shown ? Ease::OutBack : Ease::InBack)).unscaled();
        button->setInteractable(shown);
    }
}

float FortuneWheelVisual::NormalizeAngle(float angle) {
    // fmod keeps the sign of the angle: -90 stays -90 and becomes 270 here, while 450 gives 90.
    const float rest = std::fmod(angle, 360.f);
    return rest < 0 ? rest + 360 : rest;
}

void FortuneWheelVisual::Rotate() {
    ShowButtons(false);
    spinAudioCue->PlayAudioCue();
    const int prize = fortuneWheel->ChosenRewardIndex();
    const float current = wheel->localEuler().z;
    // From 0 to prize 2 of 8: -90 becomes 270, which is over 180, so the way is -90. With two full
    // turns the wheel ends at 630, which looks the same as -90. The way lies within 180 either
    // side, so a spin covers 540 to 900 degrees and never runs backwards.
    float way = NormalizeAngle(GetRewardAngle(prize) - current);
    if (way > 180) way -= 360; // the shorter one
    auto turn = [this](float angle) { wheel->setLocalEuler({0, 0, angle}); };
    tween(numberTo(wheel, current, current + way + 360 * MIN_ROTATIONS, spinDuration, turn).ease(Ease::OutQuart))
        .unscaled()
        .onComplete([this, prize] {
            spinAudioCue->StopAudioCue();
            ShowRewardPopup(prize);
        })
        .endWith(this);
}

void FortuneWheelVisual::ShowRewardPopup(int rewardIndex) {
    claimAudioCue->PlayAudioCue();
    const FortuneWheelReward& reward = fortuneWheel->Rewards()[size_t(rewardIndex)];
    Items::ItemAmounts prize;
    prize[reward.rewardObject] = reward.amount;
    fortuneWheelItemPopupUIController->ShowPopup(prize);
    // The popup is used again for each spin. Without this, the handlers of earlier spins would
    // answer the same tap and call ClaimReward again.
    fortuneWheelItemPopupUIController->UnsubscribeAllFromClaimButton();
    fortuneWheelItemPopupUIController->SubscribeToClaimButton([this](int multiplier) {
        fortuneWheel->ClaimReward(multiplier);
        ShowButtons(true);
    });
}

} // namespace Game::Pelodrin::FortuneWheel
