/*
 * Scales a digger's power by the map's factor: power 3 at factor 2 gives radius 6.
 */
#include "game/dig/player/dig/IDigController.h"

#include "game/dig/worlds/DigMode_World_Config.h"

namespace DiggerMode::Character::Movement {

float IDigController::HoleRadius() const { return DigPower() * float(DigMode_Static::MapDigSizeMultiplier.value()); }

} // namespace DiggerMode::Character::Movement
