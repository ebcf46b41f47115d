/*
 * Shifts and tilts only the figure while its climber falls clear of the ground, to the side the
 * stick points to as the camera sees it; the climber's own position is only read.
 */
#include "game/tower/climber/Swerve.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"

namespace RiridAzaDuvu::Character {

DESCRIBE(Swerve) {
    NEEDED(_figure)
    d.order(1); // after he leans by his speed
}

void Swerve::onFirstFrame() {
    motor = get<Movement::CharacterMotor>();
    ladder = get<Movement::ClimbController>();
}

void Swerve::onAfterFrame() {
    constexpr float wide = 0.65f, leans = 34, swings = 0.16f; // metres; degrees; seconds
    const Ref<Camera> eye = Camera::main();
    const float dt = gameClock.deltaTime;
    if (!eye || dt <= 0) return;
    const bool isFree = motor->IsFalling() && !motor->IsNearGround();
    // Near the ground the aim is 0 again, so he swings back before he lands.
    part.to(isFree ? ladder->MoveInput().x : 0, swings, dt);
    if (motor->IsGrounded() || ladder->IsClimbing()) part = 0;
    const SceneObject& view = eye->object();
    // Set from the climber's place, so the shift doesn't add up over frames; at part 0.5 it is
    // 0.325 metres, with a lean of 17 degrees.
    _figure->setPosition(object().position() + view.right() * (wide * part));
    if (part != 0) _figure->setRotation(angleAxis(-leans * part, view.forward()) * _figure->rotation());
}

} // namespace RiridAzaDuvu::Character
