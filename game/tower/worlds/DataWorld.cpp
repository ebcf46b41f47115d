/*
 * Describes the two maps of roof visits, kept by world ID.
 */
#include "game/tower/worlds/DataWorld.h"

namespace Game {
DESCRIBE(DataWorld) { FIELDS(_firstTimeReachTopOfTower, _reachTopOfTowerCount) }
} // namespace Game
