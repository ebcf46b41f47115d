#include "game/tower/climber/LadderZone.h"

#include "engine/tween/TweenSteps.h"

namespace RiridAzaDuvu::Character::Movement {

DESCRIBE(LadderZone) {
    NEEDED(ladderTopMarker)
    FIELDS(ladderType, lengthBias, ladderWidth)
}

vec3 LadderZone::CalculateClimbDirection(vec3 character) const {
    const vec3 way = inverse(object().rotation()) * (object().position() - character);
    const bool isAhead = std::abs(way.z) >= std::abs(way.x) * lengthBias;
    const vec3 axis = isAhead ? vec3(0, 0, way.z >= 0 ? 1 : -1) : vec3(way.x >= 0 ? 1 : -1, 0, 0);
    return object().rotation() * axis;
}

vec3 LadderZone::CalculateOptimalPosition(vec3 character, vec3 climbDirection) const {
    const vec3 aside = cross(axisUp, climbDirection);
    const float off = dot(character - object().position(), aside), half = ladderWidth / 2;
    return character + aside * (std::clamp(off, -half, half) - off);
}

void LadderZone::onTriggerEnter(Ref<Collider> other) {
    Ref<ClimbController> climber = other->get<ClimbController>();
    const vec3 place = other->object().position();
    if (!climber || place.y >= ladderTopMarker->position().y) return;
    const vec3 direction = CalculateClimbDirection(place);
    climber->EnterLadderZone(direction, ladderType);
    climber->GlideTo(CalculateOptimalPosition(place, direction));
}

void LadderZone::onTriggerExit(Ref<Collider> other) {
    Ref<ClimbController> climber = other->get<ClimbController>();
    if (!climber) return;
    const bool isOnTop = other->object().position().y > ladderTopMarker->position().y + 0.3f;
    if (climber->IsClimbing() && isOnTop) CarryToTop(climber);
    climber->LeaveLadderZone();
}

void LadderZone::CarryToTop(Ref<ClimbController> climber) {
    tween(moveTo(&climber->object(), ladderTopMarker->position(), 0.3f, Space::World).ease(Ease::Linear))
        .onComplete([climber] {
            if (!climber) return;
            climber->ForceExitClimbing();
            climber->OnTopReached();
        });
}

} // namespace RiridAzaDuvu::Character::Movement
