/*
 * Turns the main camera's rig towards this volume's middle once a player inside has rested long
 * enough. Entering sets the guest and starts the count afresh; leaving, or the view arriving,
 * drops him, so that another turn takes another entry.
 */
#include "game/bubblegum/character/HomeSight.h"

#include "engine/base/Clock.h"
#include "engine/camera/OrbitRig.h"
#include "engine/render/world/Camera.h"
#include "game/bubblegum/character/CharacterManager.h"

namespace Game::Pelodrin::PhysicsCharacterController {

DESCRIBE(HomeSight) { FIELDS(patience, turningTime) }

void HomeSight::onTriggerEnter(Ref<Collider> other) {
    if (other->object().tag() == "Player") _guest = other->get<CharacterManager>(), _resting = _turning = 0;
}
void HomeSight::onTriggerExit(Ref<Collider> other) {
    if (other->object().tag() == "Player") _guest = nullptr;
}

void HomeSight::onFrame() {
    if (!_guest) return;
    const bool rests = _guest->GetGrounded() && !_guest->IsRunning();
    _resting = rests ? _resting + gameClock.deltaTime : 0;
    const Ref<Camera> camera = Camera::main();
    const Ref<OrbitRig> rig = camera ? camera->get<OrbitRig>() : nullptr;
    if (_resting < patience || !rig) return;
    const vec3 way = object().position() - _guest->object().position();
    // With x before z, 0 degrees lies along z and 90 along x.
    const float home = glm::degrees(std::atan2(way.x, way.z));
    rig->setHorizontal(dampAngle(rig->horizontal(), home, _turning, turningTime, gameClock.deltaTime));
    constexpr float near = 2; // degrees: from then on he looks where he likes
    // Angles may differ by whole turns: 359 against 0 leaves -1, which is near enough.
    if (std::abs(std::remainder(rig->horizontal() - home, 360.f)) < near) _guest = nullptr;
}

} // namespace Game::Pelodrin::PhysicsCharacterController
