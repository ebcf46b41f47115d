// The player's say: keys, a game controller, the stick and the button on the screen.
#pragma once
#include "game/bubblegum/character/BaseInputController.h"

class Joystick;

namespace Game::Pelodrin::PhysicsCharacterController {

class InputReader : public BaseInputController {
    COMPONENT(InputReader, BaseInputController)
public:
    void OnJump() override;
    void JumpEnded() override;

private:
    void onStep(float dt) override;
    void UpdateInput() override;
    void CheckDevice();

    Ref<Joystick> joystick;
    bool enableJump = true, enableCrouch = true, enableSprint = true;
    bool _isMouseAndKeyboard = true;
    // A jump lasts for two steps: no tap gets lost between steps, and holding the button makes no second jump.
    bool _hasJumped = false, _skippedFrame = false;
};

} // namespace Game::Pelodrin::PhysicsCharacterController
