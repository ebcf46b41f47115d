/*
 * Shows one of two rushes of air by vertical speed: with the default limit of 20, rising at 25
 * shows one, falling at 25 the other, and 10 neither.
 */
#include "game/bubblegum/character/JumpWind.h"

#include "engine/physics/RigidBody.h"
#include "game/bubblegum/character/CharacterManager.h"

namespace Game::Pelodrin::PhysicsCharacterController {

DESCRIBE(JumpWind) {
    NEEDED(upRush, downRush)
    FIELDS(seenFrom)
}

void JumpWind::onStep(float) {
    const float speed = get<RigidBody>()->velocity().y;
    upRush->setActive(speed > seenFrom);
    downRush->setActive(speed < -seenFrom);
}

bool JumpWind::IsStill() const { return get<CharacterManager>()->GetGrounded(); }

} // namespace Game::Pelodrin::PhysicsCharacterController
