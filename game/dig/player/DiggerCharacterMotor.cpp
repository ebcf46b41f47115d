/*
 * Moves the digger in two parts: Move turns input into steps and a heading, while onFrame applies
 * the upward velocity, follows a leap and raises the events. They share moveDirection,
 * currentMoveSpeed and isGrounded, so Move has to be called with zero input too when the legs
 * stop, or the last speed stays. A leap takes the place of gravity until it ends or is broken off.
 * While the jetpack flies, gravity is left out and a roof in the way is gone round by goals from
 * WayOut.
 */
#include "game/dig/player/DiggerCharacterMotor.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/camera/OrbitRig.h"
#include "engine/physics/CapsuleMover.h"
#include "engine/physics/Physics.h"
#include "engine/render/world/Camera.h"
#include "game/dig/player/FlyController.h"
#include "game/dig/player/dig/IDigController.h"

namespace DiggerMode::Character::Movement {

DESCRIBE(DiggerCharacterMotor) {
    FIELDS(moveSpeed, gravity, rotationSpeed, fastFallThreshold, airControlMultiplier, groundLayerMask,
           groundCheckDistance, groundDetectionOffset, flyController, digController)
    OPERATIONS(IsGrounded, ForceResetYVelocity, ForceResetAllVelocity, SetYVelocity, SetMoveSpeed)
    d.ignored("fallGravity", "slopeLimit", "groundCheckPoint"); // one gravity does for all, and its body knows slopes
}

// Presses a digger onto its ground, so that it doesn't hop down every slope.
constexpr float standingVelocity = -2;

void DiggerCharacterMotor::onCreate() {
    controller = get<CapsuleMover>();
    if (!flyController) flyController = get<FlyController>();
    if (!digController) digController = get<IDigController>();
    if (!controller) logError("CapsuleMover not found on " + object().name() + ". DiggerCharacterMotor requires one.");
    if (!flyController) logWarning("FlyController not found! Flying will not work.");
    if (!digController) logWarning("DigController not found! Digging will not work.");
}

bool DiggerCharacterMotor::IsFlying() const { return flyController && flyController->IsFlying(); }
bool DiggerCharacterMotor::IsDigging() const { return digController && digController->IsDigging(); }

// Below ground the camera swings round by itself to see the digger. While he is steered he follows that slowly, or he
// would walk in circles; fingers that turn the view turn him at once.
float DiggerCharacterMotor::Ahead(const Camera& camera, bool isSteered) {
    Ref<OrbitRig> rig = camera.get<OrbitRig>();
    const float chosen = rig ? rig->horizontal() : 0;
    const float swing = shortestAngle(chosen + cameraSwing, camera.object().euler().y);
    // Steered, he takes over about 1% of the remaining swing in a frame of 0.016 seconds. Without
    // a rig the whole swing counts, so the camera's own heading is "ahead".
    cameraSwing += isSteered && rig ? swing * (1 - std::exp(-gameClock.deltaTime / 1.5f)) : swing;
    return chosen + cameraSwing;
}

void DiggerCharacterMotor::Move(vec2 input, bool useCamera) {
    // Only steps steered by the camera break off a leap; other input is dropped until it has
    // ended.
    if (useCamera && input != vec2(0)) leap.reset();
    if (leap) input = vec2(0);
    Ref<Camera> camera = useCamera ? Camera::main() : nullptr;
    // isMoving still tells of the last onFrame, so the first step takes the camera's heading at
    // once.
    const float ahead = camera ? Ahead(*camera, isMoving && input != vec2(0)) : 0;
    const vec3 way = fromEuler(0, ahead, 0) * vec3(input.x, 0, input.y);
    const float length = glm::length(way), dt = gameClock.deltaTime;
    moveDirection = length > 1e-5f ? way / length : vec3(0);
    currentMoveSpeed = length * moveSpeed;
    if (moveDirection == vec3(0) || !controller) return;
    object().setRotation(slerp(object().rotation(), lookRotation(moveDirection), rotationSpeed * dt));
    controller->move(way * moveSpeed * (isGrounded ? 1 : airControlMultiplier) * dt);
}

void DiggerCharacterMotor::onFrame() {
    if (const bool moving = currentMoveSpeed > 0.1f; moving != std::exchange(isMoving, moving))
        moving ? OnStartMoving() : OnStopMoving();
    if (!controller) return;
    LookForGround();
    // Has to be kept before the fall or leap changes isGrounded, since JustLanded and
    // JustLeftGround compare the two.
    wasGrounded = isGrounded;
    leap ? GoOnLeaping(gameClock.deltaTime) : Fall(gameClock.deltaTime);
    NoticeWalls(gameClock.deltaTime);
    if (JustLanded()) OnGrounded();
    if (JustLeftGround()) OnAirborne();
    // Comes after the events, which still need the speed of the fall. Without it gravity would add
    // up while he stands; an upward velocity is left alone, so that a jump gets off the ground.
    if (isGrounded && velocity < 0) velocity = standingVelocity;
}

void DiggerCharacterMotor::NoticeWalls(float dt) {
    constexpr float hardly = 0.3f; // part of the way that he wants
    const vec3 here = object().position();
    const float way = glm::dot(here - std::exchange(before, here), moveDirection);
    // At 5 metres a second and 0.02 seconds he wants 0.1 metres; less than 0.03 along his way
    // counts as stopped. One better frame starts the count again.
    const bool isStopped = moveDirection != vec3(0) && isGrounded && way < hardly * currentMoveSpeed * dt;
    stoppedFor = isStopped ? stoppedFor + dt : 0;
}

void DiggerCharacterMotor::LookForGround() {
    if (velocity > fastFallThreshold) isNearGround = false;
    // Once ground was found nearGroundTriggered stays set, so OnNearGround is raised once at most.
    if (velocity > fastFallThreshold || nearGroundTriggered) return;
    isNearGround = nearGroundTriggered =
        bool(Physics::castRay(object().position() + axisUp * groundDetectionOffset, -axisUp, groundCheckDistance,
                              groundLayerMask, &object()));
    if (isNearGround) OnNearGround();
}

void DiggerCharacterMotor::GoOnLeaping(float dt) {
    constexpr float landing = -9; // metres a second: he meant to
    isGrounded = false;
    // The limit makes the last part exactly 1, which the end of the leap is recognised by.
    leapt = std::min(leapt + dt / leap->seconds, 1.f);
    object().setPosition(leap->At(leapt));
    const vec3 ahead = leap->isBackwards ? leap->from - leap->to : leap->to - leap->from;
    if (glm::length(vec2(ahead.x, ahead.z)) > 0.1f)
        object().setRotation(slerp(object().rotation(), lookRotation({ahead.x, 0, ahead.z}), rotationSpeed * dt));
    // Fall goes on with this velocity after the leap. The limit keeps a landing right after it
    // below the 13 at which DiggerFigure plays the hard one.
    velocity = std::max(leap->Climb(leapt), landing);
    if (leapt == 1) leap.reset();
}

// Straight up, or round the roof that has stopped him.
vec3 DiggerCharacterMotor::WayUp() {
    constexpr float past = 1, reached = 0.5f; // metres
    const vec3 place = object().position();
    wayOut.Note(place);
    // Stopped at a height of 10, he is led from goal to goal until he is above 11 or stops flying;
    // then up is straight up again.
    if (!IsFlying() || (roof && place.y > *roof + past)) roof.reset(), goal.reset();
    if (goal && glm::distance(place, *goal) < reached) goal = wayOut.For(object(), groundLayerMask);
    return goal ? glm::normalize(*goal - place) : axisUp;
}

void DiggerCharacterMotor::Fall(float dt) {
    if (!IsFlying()) velocity += gravity * dt;
    const vec3 before = object().position();
    const float wish = velocity * dt;
    controller->move(WayUp() * wish);
    constexpr float hardly = 0.05f; // part of the way that he wants
    if (IsFlying() && velocity > 0 && glm::distance(object().position(), before) < wish * hardly) {
        // Only the first stop sets the height; later ones on the way round just choose a new goal.
        if (!roof) roof = before.y;
        goal = wayOut.For(object(), groundLayerMask);
    }
    // Who hangs between two slopes, each too steep for him, stands too.
    const bool hangs = velocity <= standingVelocity && object().position().y - before.y > wish * hardly;
    // At -2 metres a second and 0.02 seconds he wants to sink 0.04 metres; less than 0.002 counts
    // as hanging, even if the mover reports no ground.
    isGrounded = hangs || controller->grounded();
}

} // namespace DiggerMode::Character::Movement
