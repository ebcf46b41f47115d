/*
 * Tells a ClimbController when its owner enters or leaves the space before a ladder, which way to
 * face and where to stand. On entry the positioner makes a direction from his place, and from both
 * a corrected position. If he leaves above the top while climbing, a short tween sets him on the
 * marker and then ends the climb.
 */
#include "game/tower/climber/LadderZone.h"

#include "engine/tween/TweenSteps.h"

namespace RiridAzaDuvu::Character::Movement {

DESCRIBE(LadderZone) {
    NEEDED(ladderTopMarker)
    FIELDS(ladderType, lengthBias, enablePositionCorrection, ladderWidth, hold)
}

vec3 DefaultLadderPositioner::CalculateClimbDirection(vec3 character, const SceneObject& ladder,
                                                      float lengthBias) const {
    const vec3 way = ladder.directionToLocal(ladder.position() - character);
    // With a lengthBias of 2, somebody 0.5 aside and 0.8 away along z counts as beside the ladder,
    // as 0.8 is less than 1; at 1.2 he is before it.
    const bool isAhead = std::abs(way.z) >= std::abs(way.x) * lengthBias;
    return ladder.directionToWorld(isAhead ? vec3(0, 0, way.z >= 0 ? 1 : -1) : vec3(way.x >= 0 ? 1 : -1, 0, 0));
}

vec3 DefaultLadderPositioner::CalculateOptimalPosition(vec3 character, const SceneObject& ladder, vec3 climbDirection,
                                                       float ladderWidth) const {
    const vec3 aside = cross(axisUp, climbDirection);
    const float off = dot(character - ladder.position(), aside), half = ladderWidth / 2;
    // Moves him only sideways, and not at all within the band. With a width of 0.3 and 0.4 off the
    // middle, he shifts by 0.15 - 0.4 = -0.25.
    return character + aside * (std::clamp(off, -half, half) - off);
}

void LadderZone::SetPositioner(std::shared_ptr<ILadderPositioner> rules) {
    // Keeps positioner from being empty, as onTriggerEnter uses it without asking.
    positioner = rules ? std::move(rules) : std::make_shared<DefaultLadderPositioner>();
}

void LadderZone::onTriggerEnter(Ref<Collider> other) {
    Ref<ClimbController> climber = other->get<ClimbController>();
    const vec3 place = other->object().position();
    // Whoever already stands at the top or above doesn't get onto the ladder.
    if (!climber || place.y >= ladderTopMarker->position().y) return;
    const vec3 direction = positioner->CalculateClimbDirection(place, object(), lengthBias);
    if (!enablePositionCorrection) return climber->SetInLadderZone(true, direction, ladderType);
    vec3 best = positioner->CalculateOptimalPosition(place, object(), direction, ladderWidth);
    // The dot is how far the ladder is ahead of him: at 0.9 with a hold of 0.5 he moves 0.4
    // nearer, and at 0.3 he moves 0.2 back.
    if (hold > 0) best += direction * (dot(object().position() - best, direction) - hold);
    climber->SetInLadderZoneWithPositioning(true, direction, ladderType, best);
}

void LadderZone::onTriggerExit(Ref<Collider> other) {
    Ref<ClimbController> climber = other->get<ClimbController>();
    if (!climber) return;
    // The margin of 0.3 keeps those who leave sideways or below from being carried up.
    const bool isOnTop = other->object().position().y > ladderTopMarker->position().y + 0.3f;
    if (climber->IsClimbing() && isOnTop) CarryToTop(climber);
    climber->SetInLadderZone(false, vec3(0));
}

void LadderZone::CarryToTop(Ref<ClimbController> climber) {
    tween(moveTo(&climber->object(), ladderTopMarker->position(), 0.3f, Space::World).ease(Ease::Linear))
        .onComplete([climber] {
            // He may be gone before the tween ends.
            if (!climber) return;
            climber->ForceExitClimbing();
            climber->OnTopReached();
        });
}

} // namespace RiridAzaDuvu::Character::Movement
