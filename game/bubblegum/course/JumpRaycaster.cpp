#include "game/bubblegum/course/JumpRaycaster.h"

#include "engine/physics/Physics.h"
#include "game/bubblegum/character/CharacterManager.h"

namespace Game::Pelodrin::FallingRay {

DESCRIBE(JumpRaycaster) {
    NEEDED(characterManager, feetPosition, lineRenderer, markVisual)
    FIELDS(minHeightToCast, rayDistance)
    OPERATIONS(IsGrounded)
}

bool JumpRaycaster::IsGrounded() const { return characterManager->GetGrounded(); }

void JumpRaycaster::Show(bool visible) {
    lineRenderer->setActive(visible);
    markVisual->setActive(visible);
}

void JumpRaycaster::onFrame() {
    const vec3 feet = feetPosition->position();
    const bool high = !IsGrounded() && feet.y > minHeightToCast;
    Show(high);
    if (!high) return;
    const CastHit ground = Physics::castRay(feet, -axisUp, INFINITY, Physics::everything, &object());
    const float length = ground ? ground.distance : rayDistance;
    lineRenderer->setPose(feet, noRotation);
    lineRenderer->setLocalScale({1, length, 1});
    markVisual->setPosition(ground ? ground.point + ground.normal * TARGET_OFFSET
                                   : feet - axisUp * (rayDistance + TARGET_OFFSET));
}

} // namespace Game::Pelodrin::FallingRay
