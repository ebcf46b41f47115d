#include "game/rocket/hud/ComesWith.h"

DESCRIBE(ComesWithFlight) {}
DESCRIBE(ComesWithPet) {}
