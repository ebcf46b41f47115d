#include "game/dig/bots/NPCPatrolController.h"

#include "engine/base/Random.h"

namespace DiggerMode::NPC {

DESCRIBE(NPCPatrolController) { FIELDS(patrolRandomRadius, moveSpeedRange) }

void NPCPatrolController::SetPatrolPoints(const std::vector<vec3>& points) {
    _places.clear();
    for (vec3 point : points) {
        const vec3 place = object().parent() ? object().parent()->toLocal(point) : point;
        _places.emplace_back(place.x, place.z);
    }
    auto nearest = std::ranges::min_element(_places, {}, [&](vec2 place) { return glm::distance(place, Place()); });
    currentPatrolIndex = size_t(nearest - _places.begin());
    _speed = gameRandom.range(moveSpeedRange.x, moveSpeedRange.y);
}

vec2 NPCPatrolController::NextPlace() {
    if (_places.size() < 2) return Place();
    // Who had to give way in between tries again: there may be no straight way to the place after next.
    if (glm::distance(Place(), _places[currentPatrolIndex]) < patrolRandomRadius + 1) {
        if (currentPatrolIndex == 0) pingPongReverse = false;
        if (currentPatrolIndex == _places.size() - 1) pingPongReverse = true;
        currentPatrolIndex += pingPongReverse ? -1 : 1;
    }
    return _places[currentPatrolIndex] + gameRandom.inDisc() * patrolRandomRadius;
}

} // namespace DiggerMode::NPC
