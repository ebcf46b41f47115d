/*
 * Registers the automatic thrower and its button with the engine, and gives the button its texts,
 * its placement and a picture that is coloured by the state, on top of what the digging button
 * does.
 */
#include "game/bomb/player/AutoBombController.h"

#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Image.h"

namespace BombMode::Character {

namespace Management {
DESCRIBE(AutoBombController) {
    d.also("autoBombDelay", "autoDigDelay");
    OPERATIONS(IsAutoBombEnabled, EnableAutoBomb, DisableAutoBomb, ToggleAutoBomb, StopCurrentAutoBomb,
               SetAutoBombDelay)
    d.ignored("bombController"); // the one beside it
}
} // namespace Management

namespace UI {

DESCRIBE(AutoBombButton) {
    FIELDS(enabledColor, disabledColor)
    OPERATIONS(ForceUpdateVisual, SetButtonEnabled, SetButtonText)
    d.also("autoBombController", "autoDigController");
}

AutoBombButton::AutoBombButton() {
    onText = "Auto Bomb: ON", offText = "Auto Bomb: OFF";
    placement = AdsPlacement::BombMode_UI_Button_AutoBomb;
}

Ref<Management::AutoBombController> AutoBombButton::Controller() const {
    // The inherited field holds the controller by its base type, so the bomb type has to be cast
    // back here.
    return refCast<Management::AutoBombController>(autoDigController);
}
void AutoBombButton::SetButtonEnabled(bool enabled) { Button()->setInteractable(enabled); }
void AutoBombButton::SetColors(Color enabled, Color disabled) {
    enabledColor = enabled, disabledColor = disabled;
    // New colours alone would show only at the next change of state; this applies the present one
    // again, which without a controller counts as off.
    ForceUpdateVisual();
}
void AutoBombButton::HandleAutoDigStateChanged(bool enabled) {
    AutoDigButton::HandleAutoDigStateChanged(enabled);
    if (buttonIcon) buttonIcon->setColor(enabled ? enabledColor : disabledColor);
}

} // namespace UI
} // namespace BombMode::Character
