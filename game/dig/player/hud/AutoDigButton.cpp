/*
 * Shows whether automatic digging is on and toggles it. The controller holds the state: a click
 * asks it to change, and its event brings the new state back to HandleAutoDigStateChanged, which
 * sets text, icon and colour. Switching on goes through a rewarded video first, switching off is
 * immediate.
 */
#include "game/dig/player/hud/AutoDigButton.h"

#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Shape.h"
#include "engine/ui/elements/Text.h"

namespace DiggerMode::Character::UI {

DESCRIBE(AutoDigButton) {
    FIELDS(buttonText, buttonIcon, onText, offText, onSprite, offSprite, onCandy, offCandy, placement,
           autoDigController)
    OPERATIONS(OnButtonClicked, HandleAutoDigStateChanged)
    d.ignored("buttonImage"); // the one beside it
}

void AutoDigButton::onFirstFrame() {
    if (!buttonText) buttonText = object().getBelow<Text>(true);
    if (!buttonIcon) buttonIcon = object().getBelow<Image>(true);
    // Hands the field to its own setter, which subscribes to the given controller and paints the
    // first state.
    SetAutoDigController(autoDigController);
}

void AutoDigButton::SetAutoDigController(Ref<Management::AutoDigController> controller) {
    // Leaves the old controller before the field changes, so setting the same one twice doesn't
    // subscribe twice. A null controller shows the off state.
    if (autoDigController) autoDigController->OnAutoDigStateChanged.remove(this, &Self::HandleAutoDigStateChanged);
    autoDigController = controller;
    if (controller) controller->OnAutoDigStateChanged.add(this, &Self::HandleAutoDigStateChanged);
    HandleAutoDigStateChanged(controller && controller->IsAutoDigEnabled());
}

void AutoDigButton::HandleAutoDigStateChanged(bool enabled) {
    if (buttonText) buttonText->setText(enabled ? onText : offText);
    if (buttonIcon) buttonIcon->setSprite(enabled ? onSprite : offSprite);
    if (Ref<Shape> face = get<Shape>()) face->setCandy((enabled ? onCandy : offCandy).name);
}

void AutoDigButton::OnButtonClicked() {
    if (!autoDigController) return;
    if (autoDigController->IsAutoDigEnabled()) return autoDigController->DisableAutoDig();
    AdsHelper::ShowRewarded(
        [self = Ref<Self>(this)](bool rewarded) {
            // Button or controller may be gone when the answer comes, and an unrewarded video
            // changes nothing.
            if (!rewarded || !self || !self->autoDigController) return;
            self->Thank();
            self->autoDigController->EnableAutoDig();
        },
        placement);
}

} // namespace DiggerMode::Character::UI
