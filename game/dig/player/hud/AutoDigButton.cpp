#include "game/dig/player/hud/AutoDigButton.h"

#include "engine/scene/World.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/shared/GameConstants.h"

namespace DiggerMode::Character::UI {

DESCRIBE(AutoDigButton) {
    NEEDED(buttonText, buttonIcon)
    FIELDS(onText, offText, onSprite, offSprite, onCandy, offCandy, placement, tellsSuccess)
}

void AutoDigButton::onFirstFrame() {
    autoDigController = World::find<Management::AutoDigController>();
    if (autoDigController) autoDigController->OnAutoDigStateChanged.add(this, &Self::Refresh);
    Refresh();
}

void AutoDigButton::Refresh() {
    const bool isOn = autoDigController && autoDigController->IsAutoDigEnabled();
    buttonText->setText(isOn ? onText : offText);
    buttonIcon->setSprite(isOn ? onSprite : offSprite);
    if (Ref<Shape> face = button()->get<Shape>()) face->setCandy((isOn ? onCandy : offCandy).name);
}

void AutoDigButton::Button_OnClick() {
    if (!autoDigController) return;
    if (autoDigController->IsAutoDigEnabled()) return autoDigController->DisableAutoDig();
    AdsHelper::ShowRewarded(
        [controller = autoDigController, tells = tellsSuccess](bool rewarded) {
            if (!rewarded || !controller) return;
            if (tells) UINotificationText::Push(GameConstants::WatchRewardSuccessMsg);
            controller->EnableAutoDig();
        },
        placement);
}

} // namespace DiggerMode::Character::UI
