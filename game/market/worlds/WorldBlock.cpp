/*
 * Names the fields that a save block keeps of the worlds.
 */
#include "game/market/worlds/WorldBlock.h"

DESCRIBE(World_Data) { FIELDS(_isUnlocked) }
DESCRIBE(WorldProgress) { FIELDS(_data, _bestWorld, _worldIndex) }
