/*
 * Offers the start and stop of throwing as operations.
 */
#include "game/bomb/player/BombPlayerMovement.h"

namespace BombMode::Character::Movement {

DESCRIBE(BombPlayerMovement) { OPERATIONS(StartThrowing, StopThrowing) }

} // namespace BombMode::Character::Movement
