/*
 * Each frame it checks whether the character is off the ground with its feet above
 * minHeightToCast, shows or hides line and mark together, and while they show places both by a
 * single ray straight down.
 */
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
    // At most half the length, so the line never shrinks to nothing: 20 metres up it starts 2.5
    // below the feet and is 17.5 long, 3 metres up both are 1.5.
    const float gap = std::min(2.5f, length / 2); // or he would hang on a string
    lineRenderer->setPose(feet - axisUp * gap, noRotation);
    lineRenderer->setLocalScale({1, length - gap, 1});
    markVisual->setPosition(ground ? ground.point + ground.normal * TARGET_OFFSET
                                   : feet - axisUp * (rayDistance + TARGET_OFFSET));
}

} // namespace Game::Pelodrin::FallingRay
