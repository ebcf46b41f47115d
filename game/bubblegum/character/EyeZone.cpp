/*
 * Gives the main camera's controller this volume's view when a collider tagged Player enters, and
 * takes leave of it on exit; without such a camera or controller, nothing happens.
 */
#include "game/bubblegum/character/EyeZone.h"

#include "engine/render/world/Camera.h"

namespace Game::Pelodrin::PhysicsCharacterController {

DESCRIBE(EyeZone) { NEEDED(view) }

Ref<ThirdPersonCameraController> EyeZone::Eye(Ref<Collider> of) {
    Ref<Camera> camera = Camera::main();
    return camera && of && of->object().tag() == "Player" ? camera->get<ThirdPersonCameraController>() : nullptr;
}

void EyeZone::onTriggerEnter(Ref<Collider> other) {
    if (auto eye = Eye(other)) eye->Enter(view);
}
void EyeZone::onTriggerExit(Ref<Collider> other) {
    if (auto eye = Eye(other)) eye->Leave();
}

} // namespace Game::Pelodrin::PhysicsCharacterController
