#include "game/dig/bots/NPCPatrolController.h"

#include "engine/base/Random.h"

namespace DiggerMode::NPC {

DESCRIBE(NPCPatrolController) { FIELDS(patrolRandomRadius, moveSpeedRange) }

void NPCPatrolController::SetPatrolPoints(std::vector<vec2> points) {
    _places = std::move(points);
    _speed = gameRandom.range(moveSpeedRange.x, moveSpeedRange.y);
    auto nearest = std::ranges::min_element(_places, {}, [&](vec2 place) { return glm::distance(place, Place()); });
    currentPatrolIndex = size_t(nearest - _places.begin());
}

vec2 NPCPatrolController::NextPlace() {
    if (_places.size() < 2) return Place();
    if (currentPatrolIndex == 0) pingPongReverse = false;
    if (currentPatrolIndex == _places.size() - 1) pingPongReverse = true;
    currentPatrolIndex += pingPongReverse ? -1 : 1;
    return _places[currentPatrolIndex] + gameRandom.inDisc() * patrolRandomRadius;
}

} // namespace DiggerMode::NPC
