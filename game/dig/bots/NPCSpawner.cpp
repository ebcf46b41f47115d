/*
 * Sets diggers at the first of their places and spreads walkers over a route that each then gets
 * whole.
 */
#include "game/dig/bots/NPCSpawner.h"

#include "engine/scene/Template.h"
#include "game/dig/bots/NPCPatrolController.h"

namespace DiggerMode::NPC {

DESCRIBE(NPCSpawner) {
    NEEDED(diggerNPCPrototype, patrolNPCPrototype, diggerPoints, patrolPoints)
    FIELDS(autoDiggerCount, autoPatrolCount)
}

void NPCSpawner::onFirstFrame() {
    std::vector<vec3> holes = PlacesBelow(*diggerPoints);
    holes.resize(std::min(holes.size(), size_t(autoDiggerCount)));
    for (vec3 place : holes) SpawnNPC(diggerNPCPrototype, place);

    const std::vector<vec3> route = PlacesBelow(*patrolPoints);
    const size_t walkers = std::min(route.size(), size_t(autoPatrolCount));
    for (size_t i = 0; i < walkers; i++) { // evenly along the way
        // The middle of each walker's equal share: of six places, two walkers get numbers 1 and 4,
        // counted from 0.
        Ref<SceneObject> bot = SpawnNPC(patrolNPCPrototype, route[(2 * i + 1) * route.size() / (2 * walkers)]);
        // Needed before its first frame, as StartPatrol gives up on an empty list.
        bot->get<NPCPatrolController>()->SetPatrolPoints(route);
    }
}

} // namespace DiggerMode::NPC
