// The player's say: keys, a game controller, the stick and the button on the screen.
#pragma once
#include "engine/scene/SceneEvent.h"
#include "game/bubblegum/character/BaseInputController.h"

class Joystick;

namespace Game::Pelodrin::PhysicsCharacterController {

class InputReader : public BaseInputController {
    COMPONENT(InputReader, BaseInputController)
public:
    void OnJump() override;
    void JumpEnded() override;
    void SetWayOut(vec3 way) { _wayOut = way; } // of the stand that he has come to
    void StepAway();                            // there, by himself: one step forward leads back to the counter

private:
    void onStep(float dt) override;
    void UpdateInput() override;
    void CheckDevice();

    Ref<Joystick> joystick;
    SceneEvent onAway; // he leaves a stand's counter
    bool enableJump = true, enableCrouch = true, enableSprint = true;
    bool _isMouseAndKeyboard = true;
    vec3 _wayOut{0};
    double _stepsUntil = 0; // game time
    // A jump lasts for two steps: no tap gets lost between steps, and holding the button makes no second jump.
    bool _hasJumped = false, _skippedFrame = false;
};

} // namespace Game::Pelodrin::PhysicsCharacterController
