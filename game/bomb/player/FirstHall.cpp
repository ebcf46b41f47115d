/*
 * Registers the component with nothing to set; its one rule stands in the header.
 */
#include "game/bomb/player/FirstHall.h"

namespace BombMode::Character {
DESCRIBE(FirstHall) {}
} // namespace BombMode::Character
