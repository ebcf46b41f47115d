#include "game/tower/worlds/DataWorld.h"

namespace Game {
DESCRIBE(DataWorld) {}
} // namespace Game
