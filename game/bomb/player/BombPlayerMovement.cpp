#include "game/bomb/player/BombPlayerMovement.h"

namespace BombMode::Character::Movement {

DESCRIBE(BombPlayerMovement) {}

} // namespace BombMode::Character::Movement
