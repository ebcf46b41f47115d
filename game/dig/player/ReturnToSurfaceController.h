// Brings a digger back to the surface at once, from any depth.
#pragma once
#include "game/dig/player/AutoDigController.h"

class CapsuleMover;

namespace DiggerMode {
namespace Interfaces {

class IReturnToSurfaceController {
public:
    virtual ~IReturnToSurfaceController() = default;
    virtual vec3 SurfacePoint() const = 0;
    virtual bool CanReturnToSurface() const = 0;
    virtual bool IsAtSurface() const = 0;
    virtual void SetSurfacePoint(vec3 position) = 0;
    virtual void SetSurfacePoint(Ref<SceneObject> place) = 0; // where it stands now
    virtual void ReturnToSurface() = 0;
    virtual void ResetSurfacePoint() = 0; // to where the player began

    Event<> OnReturnedToSurface;
    Event<vec3> OnSurfacePointChanged;
};

} // namespace Interfaces

namespace Character::Management {

class ReturnToSurfaceController : public Component, public Interfaces::IReturnToSurfaceController {
    COMPONENT(ReturnToSurfaceController, Component)
public:
    vec3 SurfacePoint() const override { return currentSurfacePoint; }
    bool CanReturnToSurface() const override;
    bool IsAtSurface() const override;
    void SetSurfacePoint(vec3 position) override;
    void SetSurfacePoint(Ref<SceneObject> place) override;
    void ReturnToSurface() override;
    void ResetSurfacePoint() override;

    void SetAutoDigController(Ref<Interfaces::IAutoDigController> controller) { autoDigController = controller; }

    // Given, and not called by the game yet
    void SetSurfaceCheckDistance(float metres) { surfaceCheckDistance = std::max(0.1f, metres); }
    void SetDisableAutoDigOnReturn(bool disable) { disableAutoDigOnReturn = disable; }
    void SetTeleportOffset(float metres) { teleportOffset = metres; }
    void SetDefaultSurfacePoint(Ref<SceneObject> place);
    void SetCharacterController(Ref<CapsuleMover> controller);
    void SetPlayerTransform(Ref<SceneObject> player) { playerTransform = player; }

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
    Ref<Interfaces::IAutoDigController> autoDigController;

    vec3 currentSurfacePoint{0}; // zero: none
    std::optional<vec3> originalSpawnPoint;
};

} // namespace Character::Management
} // namespace DiggerMode
