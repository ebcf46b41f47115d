// What a character is told to do: by the player, or by a head of its own.
#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/SceneEvent.h"

namespace Game::Pelodrin::PhysicsCharacterController {

class BaseInputController : public Component {
    COMPONENT(BaseInputController, Component)
public:
    vec2 axisInput{0}; // to the right and ahead, as the camera sees it
    bool jump = false, sprint = false, crouch = false;
    bool isHeld = false; // stands still at once; in the air he falls straight down

    virtual void OnJump() {}
    virtual void JumpEnded() {}

protected:
    void onCreate() override { InitializeInputValues(); }
    void onFrame() override { UpdateInput(); }
    virtual void InitializeInputValues();
    virtual void UpdateInput() = 0;
    void GoTowards(vec3 way); // of the world; up to 1 long

    SceneEvent changedInputToMouseAndKeyboard, changedInputToGamepad;
};

} // namespace Game::Pelodrin::PhysicsCharacterController
