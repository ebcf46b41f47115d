#include "game/tower/eggs/TowerPetStands.h"

DESCRIBE(MRV_Stand_Gacha_Eggs) { NEEDED(_config) }
DESCRIBE(MRV_Stand_Pet_Special) {}
