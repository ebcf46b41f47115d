/*
 * Marks the references that the static getters hand out or go through.
 */
#include "game/tower/worlds/TowerPointers.h"

DESCRIBE(Ladder_Pointer) { NEEDED(_pointer) }
DESCRIBE(MRV_Teleport_Pointer) { NEEDED(_pointer) }
DESCRIBE(First_Egg_Pointer) { NEEDED(_stall) }
