/*
 * Guides the player back to the island, which has to be this object's parent. While he falls
 * beside it, the camera is turned to this object; when he enters the volume an arrow leads him
 * here, and when he leaves it that arrow goes and an earlier one comes back.
 */
#include "game/bubblegum/islands/WayHome.h"

#include "engine/physics/Physics.h"
#include "engine/render/world/Camera.h"
#include "engine/scene/World.h"
#include "game/bubblegum/character/ThirdPersonCameraController.h"

namespace Game::Pelodrin::Island {

DESCRIBE(WayHome) {}

void WayHome::onFirstFrame() { _player = World::findByTag<PhysicsCharacterController::CharacterManager>("Player"); }

void WayHome::onFrame() {
    constexpr float beside = 2, near = 70; // metres that he stands lower there, and falls from at most
    constexpr float rim = 16, far = 30;    // metres from the middle
    if (!_player || _player->IsJumping()) return;
    const SceneObject& island = *object().parent();
    const vec3 place = _player->object().position(), out = place - island.position();
    const float distance = glm::length(vec2(out.x, out.z));
    // Goes on only from 16 metres out, and between 2 metres below and 70 above the island's own
    // position.
    if (out.y < -beside || out.y > near || distance < rim) return;
    const CastHit below = Physics::castRay(place, -axisUp, near, Physics::everything, &_player->object());
    const Ref<SceneObject> ground = below ? below.object->parent() : nullptr; // its porch is part of the island
    // Over nothing the distance decides: 20 metres out the camera turns, 35 metres out it doesn't.
    // Over ground the distance isn't asked.
    if (ground ? ground.get() == &island || !ground->isBelow(island) : distance > far) return;
    if (auto eye = Camera::main()->get<PhysicsCharacterController::ThirdPersonCameraController>())
        eye->TurnTo(object());
}

void WayHome::onTriggerEnter(Ref<Collider> other) {
    if (other->object().tag() != "Player") return;
    // When he is led here already, that way isn't kept, or leaving would lead him straight back to
    // this object.
    if (Tutorial_Arrow_Manager::Goal().get() != &object()) _later = Tutorial_Arrow_Manager::Way();
    constexpr float clear = 2; // metres: nearer ones would run over his face as he comes back
    Tutorial_Arrow_Manager::PointTo(
        {.Start = &other->object(), .End = &object(), .OffsetStart = clear, .ReachedThreshold = 0});
}

void WayHome::onTriggerExit(Ref<Collider> other) {
    // An arrow that was pointed elsewhere in the meantime is left alone.
    if (other->object().tag() != "Player" || Tutorial_Arrow_Manager::Goal().get() != &object()) return;
    Tutorial_Arrow_Manager::Stop();
    if (_later.Start && _later.End) Tutorial_Arrow_Manager::PointTo(std::exchange(_later, {}));
}

} // namespace Game::Pelodrin::Island
