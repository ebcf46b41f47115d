/*
 * Describes two kinds of pet stand, without fields or operations.
 */
#include "game/tower/eggs/PetStands.h"

DESCRIBE(MRV_Stand_Gacha_Eggs) {}
DESCRIBE(MRV_Stand_Pet_Special) {}
