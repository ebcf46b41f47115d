/*
 * Moves the climber through the capsule: Move and Walk carry him over the ground, ApplyGravity up
 * and down. Both ways lead to UpdateGroundState, which compares the ground contact with the one
 * before and reports landings and departures. The vertical velocity is shared by all of it: below
 * the threshold of a fast fall it takes the steering away, adds a second pull and starts the look
 * ahead for the ground.
 */
#include "game/tower/climber/CharacterMotor.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/physics/CapsuleMover.h"
#include "engine/physics/Physics.h"
#include "engine/render/world/Camera.h"
#include "game/tower/climber/ClimbController.h"

namespace RiridAzaDuvu::Character::Movement {

DESCRIBE(CharacterMotor) {
    FIELDS(moveSpeed, jumpForce, gravity, fallGravity, rotationSpeed, fastFallThreshold, groundCheckDistance,
           groundLayerMask, groundDetectionOffset)
    OPERATIONS(IsGrounded, Jump, JumpWithCustomForce, SetYVelocity, ForceResetYVelocity, ResetNearGroundTrigger,
               ForceResetAllVelocity)
}

// Presses a climber onto the ground, so that he doesn't hop down every slope.
constexpr float standingVelocity = -2;
// Landings above this height are on the tower.
constexpr float lowLanding = 5;

void CharacterMotor::onCreate() {
    controller = get<CapsuleMover>();
    if (!controller) logError("CapsuleMover not found on " + object().name() + ". CharacterMotor requires one.");
    if (ClimbController())
        ClimbController()->OnClimbStart.add(this, [this] {
            // With both flags cleared, stepping onto the ladder isn't reported as leaving the
            // ground, and the next contact counts as a landing.
            isGrounded = wasGrounded = false;
            ResetNearGroundTrigger();
        });
}
Ref<Movement::ClimbController> CharacterMotor::ClimbController() const { return get<Movement::ClimbController>(); }

// Who falls for long comes further in a frame than the check reaches: it looks as far ahead as he will be.
void CharacterMotor::onFrame() {
    if (isNearGround || !IsFastFalling()) return;
    // The velocity is negative here, so subtracting lengthens the ray: at -30 and a frame of 0.02
    // seconds, 2 metres become 2.6.
    const float reach = groundCheckDistance - velocity * gameClock.deltaTime;
    const vec3 from = object().position() + axisUp * groundDetectionOffset;
    if (!Physics::castRay(from, -axisUp, reach, groundLayerMask, &object())) return;
    isNearGround = true;
    OnNearGround();
}

void CharacterMotor::Move(vec2 input) {
    if (IsFastFalling()) {
        lastMoveDirection = vec3(0);
        currentMoveSpeed = 0;
        return;
    }
    Ref<Camera> camera = Camera::main();
    // Only the camera's turn about the upright axis is used, so looking up or down doesn't slow
    // him.
    Walk(fromEuler(0, camera ? camera->object().euler().y : 0, 0) * vec3(input.x, 0, input.y) * moveSpeed);
    if (lastMoveDirection == vec3(0)) return;
    // Held at 1, so that a long frame turns him all the way and not past his aim.
    const float turn = std::min(1.f, rotationSpeed * gameClock.deltaTime);
    object().setRotation(slerp(object().rotation(), lookRotation(lastMoveDirection), turn));
}

void CharacterMotor::Walk(vec3 way) {
    if (!controller) return;
    UpdateGroundState();
    currentMoveSpeed = glm::length(way);
    lastMoveDirection = currentMoveSpeed > 1e-5f ? way / currentMoveSpeed : vec3(0);
    if (lastMoveDirection != vec3(0)) controller->move(way * gameClock.deltaTime);
}

void CharacterMotor::Jump() {
    if (!isGrounded) return;
    velocity = jumpForce;
    OnJump();
}

void CharacterMotor::ApplyGravity() {
    if (!controller || !_isGravityEnabled) return;
    const float dt = gameClock.deltaTime;
    if (IsFastFalling()) {
        currentMoveSpeed = 0;
        velocity += fallGravity * dt;
        // Move doesn't get as far as Walk in a fast fall, so the ground is looked at here;
        // otherwise Move and ApplyGravity alone would never notice the landing.
        UpdateGroundState();
    }
    velocity += gravity * dt;
    controller->move(axisUp * (velocity * dt));
}

void CharacterMotor::UpdateGroundState() {
    wasGrounded = std::exchange(isGrounded, controller->grounded());
    // Has to come before the velocity is reset below: listeners to OnLanded read from it how hard
    // he came down.
    if (JustLanded()) Land();
    if (JustLeftGround()) OnLeftGround();
    // Only a downward velocity is replaced, so a jump just begun keeps its speed while the capsule
    // still touches the ground.
    if (isGrounded && velocity < 0) velocity = standingVelocity;
}

void CharacterMotor::Land() {
    const bool isLow = object().position().y < lowLanding;
    const bool hasClimbed = isLow && ClimbController() && ClimbController()->HasJustClimbed();
    // Used up by a low landing only. After one on a ledge at 5 metres or higher the mark stays,
    // and the next low landing ends the climb.
    if (hasClimbed) ClimbController()->SetHasJustClimbed(false);
    OnLanded(hasClimbed);
}

} // namespace RiridAzaDuvu::Character::Movement
