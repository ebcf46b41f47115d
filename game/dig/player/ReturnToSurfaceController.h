// Brings a digger back to the surface at once, from any depth.
#pragma once
#include "game/dig/player/AutoDigController.h"

class CapsuleMover;

namespace DiggerMode::Character::Management {

class ReturnToSurfaceController : public Component {
    COMPONENT(ReturnToSurfaceController, Component)
public:
    Event<> OnReturnedToSurface;

    bool CanReturnToSurface() const;
    bool IsAtSurface() const;
    void SetSurfacePoint(vec3 position) { currentSurfacePoint = position; }
    void ResetSurfacePoint(); // to where the player began
    void ReturnToSurface();

private:
    void onCreate() override;
    void onFirstFrame() override;

    Ref<SceneObject> defaultSurfacePoint; // where the player begins when not given
    float surfaceCheckDistance = 2;       // metres
    bool usePhysicsMovement = true;       // arrives at rest and free of the ground
    float teleportOffset = 0.5f;          // metres above the surface point
    Ref<SceneObject> playerTransform;
    Ref<CapsuleMover> characterController;
    bool disableAutoDigOnReturn = true; // or the way down would begin anew at once
    Ref<AutoDigController> autoDigController;

    vec3 currentSurfacePoint{0}; // zero: none
    std::optional<vec3> originalSpawnPoint;
};

} // namespace DiggerMode::Character::Management
