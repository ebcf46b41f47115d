/*
 * Remembers one surface point and puts the digger back there on demand. The point comes from a
 * given object or from where he stood in the first frame, and can be replaced later; listeners
 * hear of each setting and each return. Before the first frame there is no point unless somebody
 * sets one, and a return then only logs a warning.
 */
#include "game/dig/player/ReturnToSurfaceController.h"

#include "engine/base/Log.h"
#include "engine/physics/CapsuleMover.h"
#include "game/dig/player/DiggerCharacterMotor.h"

namespace DiggerMode::Character::Management {

DESCRIBE(ReturnToSurfaceController) {
    FIELDS(defaultSurfacePoint, surfaceCheckDistance, usePhysicsMovement, teleportOffset, playerTransform,
           characterController, disableAutoDigOnReturn, autoDigController)
    OPERATIONS(IsAtSurface, ReturnToSurface, SetSurfaceCheckDistance, SetDisableAutoDigOnReturn, SetTeleportOffset)
}

static void warn(const std::string& text) { logWarning("[ReturnToSurfaceController] " + text); }

void ReturnToSurfaceController::onCreate() {
    // What was given beforehand stays; only gaps are filled from this object.
    if (!playerTransform) playerTransform = &object();
    if (!characterController) characterController = get<CapsuleMover>();
    if (!autoDigController) autoDigController = get<Interfaces::IAutoDigController>();
}

void ReturnToSurfaceController::onFirstFrame() {
    // Noted even if a default point is given, since ResetSurfacePoint leads back here and not to
    // the default.
    if (playerTransform) originalSpawnPoint = playerTransform->position();
    if (defaultSurfacePoint)
        SetSurfacePoint(defaultSurfacePoint);
    else if (originalSpawnPoint)
        SetSurfacePoint(*originalSpawnPoint);
    if (!playerTransform)
        logError("[ReturnToSurfaceController] Player Transform not found! Return to surface will not work.");
    else if (!CanReturnToSurface())
        warn("No surface point set! Use SetSurfacePoint() to configure.");
}

// Zero stands for no point, so a place at the very origin of the world counts as unset.
bool ReturnToSurfaceController::CanReturnToSurface() const {
    return playerTransform && glm::length(currentSurfacePoint) > 1e-5f;
}
// Measured in all directions, height included: arriving 0.5 metres above the point is well within
// the default 2.
bool ReturnToSurfaceController::IsAtSurface() const {
    return CanReturnToSurface() &&
           glm::distance(playerTransform->position(), currentSurfacePoint) <= surfaceCheckDistance;
}

void ReturnToSurfaceController::SetSurfacePoint(vec3 position) {
    // Stored before the event is raised, so listeners who ask SurfacePoint() get the new one.
    OnSurfacePointChanged(currentSurfacePoint = position);
}
void ReturnToSurfaceController::SetSurfacePoint(Ref<SceneObject> place) {
    if (!place) return warn("Cannot set surface point - transform is null!");
    // Takes the position once; if the object moves afterwards, the point stays.
    SetSurfacePoint(place->position());
}
void ReturnToSurfaceController::SetDefaultSurfacePoint(Ref<SceneObject> place) {
    defaultSurfacePoint = place;
    // Null clears the default but leaves the current point in force.
    if (place) SetSurfacePoint(place);
}
void ReturnToSurfaceController::SetCharacterController(Ref<CapsuleMover> controller) {
    characterController = controller;
}

void ReturnToSurfaceController::ResetSurfacePoint() {
    if (!originalSpawnPoint) return warn("Cannot reset - no original spawn point recorded!");
    SetSurfacePoint(*originalSpawnPoint);
}

void ReturnToSurfaceController::ReturnToSurface() {
    if (!CanReturnToSurface()) return warn("Cannot return to surface - missing requirements!");
    // Comes before the move, so that automatic digging is already off when he arrives.
    if (disableAutoDigOnReturn && autoDigController) autoDigController->DisableAutoDig();
    playerTransform->setPosition(currentSurfacePoint + axisUp * teleportOffset);
    if (usePhysicsMovement && characterController) {
        characterController->settle();
        if (auto motor = characterController->get<Movement::DiggerCharacterMotor>()) {
            // Otherwise the speed of a fall below would go on at the surface.
            motor->ForceResetAllVelocity();
            motor->ForgetCameraSwing();
        }
    }
    // Raised last, when place and speed are already settled.
    OnReturnedToSurface();
}

} // namespace DiggerMode::Character::Management
