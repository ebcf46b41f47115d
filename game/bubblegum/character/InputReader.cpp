#include "game/bubblegum/character/InputReader.h"

#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/ui/Interface.h"
#include "engine/ui/elements/Joystick.h"
#include "game/toolkit/ui/GumPopupManager.h"

namespace Game::Pelodrin::PhysicsCharacterController {

DESCRIBE(InputReader) {
    NEEDED(joystick)
    FIELDS(enableJump, enableCrouch, enableSprint, onAway)
    OPERATIONS(StepAway)
}

void InputReader::OnJump() {
    if (!enableJump) return;
    jump = _hasJumped = true;
    _skippedFrame = false;
}

void InputReader::JumpEnded() {
    if (_skippedFrame) jump = false;
}

void InputReader::StepAway() {
    constexpr double time = 0.55; // seconds, for three metres: nearer by, the stall would fill the picture
    _stepsUntil = gameClock.time + time;
    onAway();
}

// After the character's own step.
void InputReader::onStep(float) {
    if (_hasJumped && _skippedFrame)
        jump = _hasJumped = false;
    else if (enableJump)
        _skippedFrame = true;
}

void InputReader::UpdateInput() {
    CheckDevice();
    // Under an open window or while an egg hatches nobody runs on, out of a shop or off an island.
    isHeld = Jorrin::JorrinFramework::UI::PopupManager::IsAnyOpen() || !Interface::acceptsTouches(joystick->object());
    if (isHeld) return InitializeInputValues();
    axisInput = normalized(Input::steering());
    if (const vec2 pull = joystick->direction(); pull != vec2(0)) axisInput = pull;
    if (axisInput == vec2(0) && gameClock.time < _stepsUntil) GoTowards(_wayOut);
    if (enableJump && Input::buttonDown("Jump")) OnJump();
    if (enableJump && Input::buttonUp("Jump")) JumpEnded();
    if (enableSprint) sprint = Input::buttonHeld("Fire3");
    if (enableCrouch) crouch = Input::buttonHeld("Fire1");
}

void InputReader::CheckDevice() {
    const bool before = std::exchange(_isMouseAndKeyboard, !Input::hasController());
    if (before != _isMouseAndKeyboard) (_isMouseAndKeyboard ? changedInputToMouseAndKeyboard : changedInputToGamepad)();
}

} // namespace Game::Pelodrin::PhysicsCharacterController
