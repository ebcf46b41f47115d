#include "game/dig/player/hud/AutoDigButton.h"

#include "engine/scene/World.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/shared/GameConstants.h"

namespace DiggerMode::Character::UI {

DESCRIBE(AutoDigButton) {
    NEEDED(buttonText, buttonIcon)
    FIELDS(onSprite, offSprite, onCandy, offCandy)
}

void AutoDigButton::onFirstFrame() {
    SetAutoDigController(autoDigController ? autoDigController : World::find<Interfaces::IAutoDigController>());
}

void AutoDigButton::SetAutoDigController(Ref<Interfaces::IAutoDigController> controller) {
    if (autoDigController) autoDigController->OnAutoDigStateChanged.remove(this, &Self::Refresh);
    autoDigController = controller;
    if (autoDigController) autoDigController->OnAutoDigStateChanged.add(this, &Self::Refresh);
    Refresh();
}

void AutoDigButton::Refresh() {
    const bool isOn = autoDigController && autoDigController->IsAutoDigEnabled();
    buttonText->setText(isOn ? "Auto Dig: ON" : "Auto Dig: OFF");
    buttonIcon->setSprite(isOn ? onSprite : offSprite);
    if (Ref<Shape> face = button()->get<Shape>()) face->setCandy((isOn ? onCandy : offCandy).name);
}

void AutoDigButton::Button_OnClick() {
    if (!autoDigController) return;
    if (autoDigController->IsAutoDigEnabled()) return autoDigController->DisableAutoDig();
    AdsHelper::ShowRewarded(
        [controller = autoDigController](bool rewarded) {
            if (!rewarded || !controller) return;
            UINotificationText::Push(GameConstants::WatchRewardSuccessMsg);
            controller->EnableAutoDig();
        },
        AdsPlacement::DigMode_UI_Button_AutoDig);
}

} // namespace DiggerMode::Character::UI
