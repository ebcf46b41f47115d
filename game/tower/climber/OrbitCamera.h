// A second eye for those who climb: it keeps its distance behind its target, stays before walls, and goes back by
// itself while the target is on a ladder.
#pragma once
#include "engine/scene/Component.h"
#include "game/core/widgets/FixedTouchField.h"

class Camera;

namespace RiridAzaDuvu {
namespace Character::Movement {
class ClimbController;
}

namespace CameraView {

class OrbitCameraController : public Component {
    COMPONENT(OrbitCameraController, Component)
public:
    void SetTarget(Ref<SceneObject> newTarget); // there at once
    float Distance() const { return currentDistance; }
    void SetDistance(float distance);
    void SetAngles(float horizontal, float vertical); // degrees

    // Given, and not called by the game yet
    Ref<SceneObject> Target() const { return target; }
    void ResetToDefault();
    void SetCollisionDetection(bool enabled) { useCollisionDetection = enabled; }
    void SetCollisionLayers(LayerMask layers) { collisionLayers = layers; }
    // Back to that distance in so many seconds, and then to its own again. Answers them, or 0 for who is as far away
    // already.
    float ZoomOut(float targetZoomDistance, float zoomSmoothTime);

private:
    void onFirstFrame() override;
    void onAfterFrame() override;
    void ClimbStarted();
    void ClimbEnded();
    void Zoom(float dt);
    float BeforeWalls(vec3 direction, float dt);

    Ref<SceneObject> target; // the player when not given
    vec3 targetOffset{0, 1, 0};
    float minVerticalAngle = -30, maxVerticalAngle = 60;          // degrees
    float defaultDistance = 5, minDistance = 2, maxDistance = 10; // metres
    float climbingZoomDistance = 8;                               // while the target climbs
    bool returnToOriginalAfterClimb = false;                      // unless fingers have zoomed meanwhile
    float climbZoomSmoothTime = 0.5f;                             // seconds, like the others below
    bool useCollisionDetection = true;
    LayerMask collisionLayers{~0u};
    float collisionOffset = 0.2f, collisionRadius = 0.1f; // metres
    bool useSmoothing = true;
    float distanceSmoothTime = 0.2f, followSmoothTime = 0.1f;

    Ref<Character::Movement::ClimbController> climbController; // the target's
    float currentHorizontalAngle = 0, currentVerticalAngle = 0;
    float currentDistance = 0, targetDistance = 0, distanceVelocity = 0;
    float adjustedDistance = 0, adjustedDistanceVelocity = 0; // before a wall
    vec3 currentTargetPosition{0}, targetPositionVelocity{0};
    float preClimbDistance = 0; // 0: none to go back to
    bool isClimbZooming = false, hasManualZoomDuringClimb = false;
    struct CustomZoom {
        double start;             // of the game's clock
        float duration, from, to; // seconds, metres
    };
    std::optional<CustomZoom> customZoom;
};

// Turns that eye with the right mouse button or one finger, and zooms it with the wheel or two.
class CameraInputHandler : public Component {
    COMPONENT(CameraInputHandler, Component)
public:
    // Given, and not called by the game yet
    void SetTouchField(Ref<FixedTouchField> newTouchField) { touchField = newTouchField; }
    void SetSensitivity(float mouse, float touch) { mouseSensitivity = mouse, touchSensitivity = touch; }

private:
    void onCreate() override;
    void onFrame() override;
    vec2 Turn() const;
    float Zoom() const;

    Ref<FixedTouchField> touchField; // the first one in the scene when not given
    bool useMouseInput = true;
    float mouseSensitivity = 1, touchSensitivity = 0.5f, zoomSpeed = 2;
    Ref<OrbitCameraController> cameraController;
};

// Stands where the player's eye is, or another one.
class FollowMainCamera : public Component {
    COMPONENT(FollowMainCamera, Component)
    void onAfterFrame() override;

    Ref<Camera> mainCamera;
};

} // namespace CameraView
} // namespace RiridAzaDuvu
