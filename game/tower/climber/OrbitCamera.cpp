/*
 * Holds a camera on a sphere round a target, given by two angles and a distance. Fingers and mouse
 * change only the angles and the wished distance; after the frame the controller smooths the
 * followed point and the distance, shortens the latter before walls and then sets the pose. The
 * start of a climb draws the camera out and its end brings it back, unless the distance was
 * changed by hand in between. Another component simply copies the pose of a main camera.
 */
#include "game/tower/climber/OrbitCamera.h"

#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/render/world/Camera.h"
#include "engine/scene/World.h"
#include "game/tower/climber/ClimbController.h"

namespace RiridAzaDuvu::CameraView {

DESCRIBE(OrbitCameraController) {
    FIELDS(target, targetOffset, minVerticalAngle, maxVerticalAngle, defaultDistance, minDistance, maxDistance,
           climbingZoomDistance, returnToOriginalAfterClimb, climbZoomSmoothTime, useCollisionDetection,
           collisionLayers, collisionOffset, collisionRadius, useSmoothing, distanceSmoothTime, followSmoothTime)
    OPERATIONS(SetDistance, ResetToDefault, SetCollisionDetection)
}
DESCRIBE(CameraInputHandler) { FIELDS(touchField, useMouseInput, mouseSensitivity, touchSensitivity, zoomSpeed) }
DESCRIBE(FollowMainCamera) { FIELDS(mainCamera) }

// Brings an angle such as 350 to -10, so that the limits in SetAngles compare it rightly.
static float pitchOf(const SceneObject& eye) { return shortestAngle(0, eye.euler().x); }

void OrbitCameraController::onFirstFrame() {
    SetTarget(target ? target : World::findByTag("Player"));
    // All three start equal, so the first frames show no glide from some other distance.
    currentDistance = targetDistance = adjustedDistance = defaultDistance;
    SetAngles(object().euler().y, pitchOf(object()));
    climbController = target ? target->get<Character::Movement::ClimbController>() : nullptr;
    if (!climbController) return;
    climbController->OnClimbStart.add(this, &Self::ClimbStarted);
    climbController->OnClimbEnd.add(this, &Self::ClimbEnded);
}

void OrbitCameraController::SetTarget(Ref<SceneObject> newTarget) {
    target = newTarget;
    if (!target) return;
    // The followed point jumps to the new target and loses its speed, instead of gliding over from
    // the old one.
    currentTargetPosition = target->position() + targetOffset;
    targetPositionVelocity = vec3(0);
}
void OrbitCameraController::SetDistance(float distance) {
    distance = std::clamp(distance, minDistance, maxDistance);
    // The climb's own zoom also comes through here and must not count as a change by hand, which
    // would stop ClimbEnded from going back.
    const bool isOwnZoom = isClimbZooming && distance == climbingZoomDistance;
    if (climbController && climbController->IsClimbing() && distance != targetDistance && !isOwnZoom)
        hasManualZoomDuringClimb = true;
    targetDistance = distance;
}
void OrbitCameraController::SetAngles(float horizontal, float vertical) {
    currentHorizontalAngle = horizontal;
    currentVerticalAngle = std::clamp(vertical, minVerticalAngle, maxVerticalAngle);
}
void OrbitCameraController::ResetToDefault() {
    targetDistance = defaultDistance;
    SetAngles(0, 20);
}

float OrbitCameraController::ZoomOut(float targetZoomDistance, float zoomSmoothTime) {
    const float to = std::clamp(targetZoomDistance, minDistance, maxDistance);
    // The result is how many seconds the zoom takes: 0 when the camera is already that far out.
    // targetDistance stays untouched, so afterwards Zoom returns to it.
    if (currentDistance >= to) return 0;
    customZoom = {gameClock.time, zoomSmoothTime, currentDistance, to};
    return zoomSmoothTime;
}

void OrbitCameraController::ClimbStarted() {
    // Already far enough out: nothing is remembered, so there is nothing to go back to at the end.
    if (targetDistance >= climbingZoomDistance) return;
    preClimbDistance = targetDistance;
    isClimbZooming = true;
    adjustedDistance = currentDistance;
    SetDistance(climbingZoomDistance);
    // Cleared after SetDistance, which can raise it when the limits change climbingZoomDistance
    // and it no longer compares equal.
    hasManualZoomDuringClimb = false;
}
void OrbitCameraController::ClimbEnded() {
    isClimbZooming = returnToOriginalAfterClimb && preClimbDistance > 0 && !hasManualZoomDuringClimb;
    if (isClimbZooming) {
        adjustedDistance = currentDistance;
        SetDistance(preClimbDistance);
    }
    // 0 means that no distance waits to be restored. Both resets come after SetDistance, which
    // needs the value and may raise the flag again.
    preClimbDistance = 0;
    hasManualZoomDuringClimb = false;
}

void OrbitCameraController::Zoom(float dt) {
    // A zoom from ZoomOut goes before the usual smoothing until its time is over.
    if (customZoom) {
        const float part =
            customZoom->duration > 0 ? clamp01(float(gameClock.time - customZoom->start) / customZoom->duration) : 1;
        // Starts and ends gently: a quarter of the time gives 0.0625 * 2.5, about 0.16 of the way,
        // so from 4 to 12 it stands at 5.25.
        currentDistance = lerp(customZoom->from, customZoom->to, part * part * (3 - 2 * part));
        if (part >= 1) customZoom.reset();
    } else if (useSmoothing || isClimbZooming)
        currentDistance = damp(currentDistance, targetDistance, distanceVelocity,
                               isClimbZooming ? climbZoomSmoothTime : distanceSmoothTime, dt);
    else
        currentDistance = targetDistance;
    // Close enough to the goal, the climb's zoom is over, and distanceSmoothTime applies again.
    if (std::abs(currentDistance - targetDistance) < 0.1f) isClimbZooming = false;
}

float OrbitCameraController::BeforeWalls(vec3 direction, float dt) {
    float free = currentDistance;
    // Cast from the target outwards, and longer by collisionOffset, so that a wall just behind the
    // camera is noticed too.
    const CastHit wall = Physics::castSphere(currentTargetPosition, collisionRadius, direction, free + collisionOffset,
                                             collisionLayers, target);
    // A wall at 3 with an offset of 0.2 leaves 2.8. minDistance has the last word, even when the
    // wall is nearer than that.
    if (wall) free = std::max(wall.distance - collisionOffset, minDistance);
    if (useSmoothing)
        free = damp(adjustedDistance, free, adjustedDistanceVelocity,
                    isClimbZooming ? climbZoomSmoothTime : distanceSmoothTime, dt);
    adjustedDistance = free;
    // During a climb's zoom the two distances are smoothed apart from each other; the smaller one
    // keeps this from running ahead of currentDistance.
    return isClimbZooming ? std::min(free, currentDistance) : free;
}

void OrbitCameraController::onAfterFrame() {
    if (!target) return;
    const float dt = gameClock.deltaTime;
    const vec3 there = target->position() + targetOffset;
    // The order matters: the followed point and currentDistance must be new before BeforeWalls
    // casts from the one as far as the other.
    currentTargetPosition =
        useSmoothing ? damp(currentTargetPosition, there, targetPositionVelocity, followSmoothTime, dt) : there;
    Zoom(dt);
    // With both angles at 0 this points straight back, so the camera stands behind the target
    // along the world's z axis.
    const vec3 direction = fromEuler(currentVerticalAngle, currentHorizontalAngle, 0) * -axisForward;
    const float distance = useCollisionDetection ? BeforeWalls(direction, dt) : currentDistance;
    object().setPosition(currentTargetPosition + direction * distance);
    object().lookAt(currentTargetPosition);
}

// ---- fingers and mouse ----

void CameraInputHandler::onCreate() {
    cameraController = get<OrbitCameraController>();
    if (!cameraController) logError("CameraInputHandler requires an OrbitCameraController on " + object().name());
    if (!touchField) touchField = World::find<FixedTouchField>(true);
}

vec2 CameraInputHandler::Turn() const {
    // Fingers on the field go before the mouse, even while they rest and give no turn.
    if (touchField && touchField->NumPressed()) return touchField->TouchDist() * touchSensitivity * 0.01f;
    if (!useMouseInput || Device::isPhone() || !Input::held(Key::MouseRight)) return vec2(0);
    return vec2(Input::axis("Mouse X"), Input::axis("Mouse Y")) * mouseSensitivity;
}
float CameraInputHandler::Zoom() const {
    // Exactly two fingers zoom; with one or three the wheel is asked, except on a phone. The
    // wheel's sign is turned, so a positive scroll brings the camera nearer.
    if (touchField && touchField->NumPressed() == 2) return touchField->DeltaMagnitudeDiff() * 0.01f;
    return Device::isPhone() ? 0 : -Input::axis("Mouse ScrollWheel");
}

void CameraInputHandler::onFrame() {
    if (!cameraController) return;
    if (const vec2 turn = Turn(); turn != vec2(0))
        cameraController->SetAngles(object().euler().y + turn.x, pitchOf(object()) - turn.y);
    // Tiny changes are dropped, so that noise doesn't count as a zoom by hand during a climb.
    if (const float zoom = Zoom(); std::abs(zoom) > 0.01f)
        cameraController->SetDistance(cameraController->Distance() + zoom * zoomSpeed);
}

void FollowMainCamera::onAfterFrame() {
    // Without a camera the object stays where it is.
    if (const Ref<Camera> eye = mainCamera ? mainCamera : Camera::main())
        object().setPose(eye->object().position(), eye->object().rotation());
}

} // namespace RiridAzaDuvu::CameraView
