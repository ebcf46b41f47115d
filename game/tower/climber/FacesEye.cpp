/*
 * Turns the climber to the camera once he has stood still on the ground for more than 1.5 seconds,
 * and tells his animator in each frame how far the camera's heading is from his own.
 */
#include "game/tower/climber/FacesEye.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"
#include "game/hub/walking/TurnToEye.h"
#include "game/tower/climber/CharacterMotor.h"

namespace RiridAzaDuvu::Character {

DESCRIBE(FacesEye) {}

void FacesEye::onFirstFrame() {
    figure = object().getBelow<Animator>(true);
    motor = get<Movement::CharacterMotor>();
}

void FacesEye::onFrame() {
    constexpr float patience = 1.5f; // seconds
    // A single frame of moving or without ground starts the count again.
    rested = motor->IsGrounded() && !motor->IsMoving() ? rested + gameClock.deltaTime : 0;
    if (rested > patience) turnToEye(object());
    if (const Ref<Camera> eye = Camera::main()) // degrees to his right
        figure->setFloat("EyeAside", shortestAngle(yawOf(eye->object().forward()), yawOf(object().forward())));
}

} // namespace RiridAzaDuvu::Character
