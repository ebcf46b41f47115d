/*
 * Turns one press into a run of fly actions, the first at once and the others from onFrame, until
 * the release fires its own action.
 */
#include "game/dig/player/input/FlyButton.h"

#include "engine/base/Clock.h"

namespace DiggerMode::Character::UI {

DESCRIBE(FlyButton) {
    FIELDS(allowContinuousHold, pressRepeatRate, enableVisualFeedback, normalColor, pressedColor, colorTransitionSpeed,
           flyAction, flyReleaseAction)
    OPERATIONS(ClearFlyActions, SetAllowContinuousHold, SetPressRepeatRate)
}

void FlyButton::onCreate() {
    buttonImage = get<Graphic>();
    tint = normalColor;
}

void FlyButton::Colour() {
    // At 5 parts a second a frame of 0.02 s goes a tenth of what is left. The clamp keeps frames
    // longer than 0.2 s from shooting past the colour.
    tint = mix(tint, isPressed ? pressedColor : normalColor, clamp01(gameClock.deltaTime * colorTransitionSpeed));
    buttonImage->setTint(tint);
}

void FlyButton::Press() {
    isPressed = true;
    lastPressTime = gameClock.time;
    flyAction();
}

void FlyButton::Release() {
    // A lifted finger and onDisable both come here; the exchange lets a press be released once,
    // and nothing fires without one.
    if (std::exchange(isPressed, false)) flyReleaseAction();
}

void FlyButton::onFrame() {
    if (enableVisualFeedback && buttonImage) Colour();
    // Press sets lastPressTime anew, so a slow frame gives one action and doesn't catch up on
    // those it missed.
    if (isPressed && allowContinuousHold && gameClock.time - lastPressTime >= pressRepeatRate) Press();
}

} // namespace DiggerMode::Character::UI
