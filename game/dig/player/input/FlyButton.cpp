#include "game/dig/player/input/FlyButton.h"

#include "engine/base/Clock.h"

namespace DiggerMode::Character::UI {

DESCRIBE(FlyButton) { FIELDS(allowContinuousHold, pressRepeatRate) }

void FlyButton::Press() {
    isPressed = true;
    lastPressTime = gameClock.time;
    flyAction();
}

void FlyButton::Release() {
    if (std::exchange(isPressed, false)) flyReleaseAction();
}

void FlyButton::onFrame() {
    if (isPressed && allowContinuousHold && gameClock.time - lastPressTime >= pressRepeatRate) Press();
}

} // namespace DiggerMode::Character::UI
