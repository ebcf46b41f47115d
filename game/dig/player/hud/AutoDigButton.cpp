#include "game/dig/player/hud/AutoDigButton.h"

#include "engine/scene/World.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Shape.h"

namespace DiggerMode::Character::UI {

DESCRIBE(AutoDigButton) {
    NEEDED(buttonText, buttonIcon)
    FIELDS(onText, offText, onSprite, offSprite, onCandy, offCandy, placement)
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
    AdsHelper::WatchFor(
        [controller = autoDigController] {
            if (controller) controller->EnableAutoDig();
        },
        placement);
}

} // namespace DiggerMode::Character::UI
