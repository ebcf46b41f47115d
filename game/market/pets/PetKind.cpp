/*
 * A kind's coin factor times what its size brings: factor 4 with 50 extra percent gives 6.
 */
#include "game/market/pets/PetKind.h"

#include "game/market/pets/Pet_Craft_Info.h"

DESCRIBE(PetKind) { FIELDS(ID, PetName, Description, Map, RarityType, CoinFactor, Thumbnail, AssetReference) }

double PetKind::Worth(int, const Pet_Craft_Info& size) const { return CoinFactorConverted() * size.ExtendPercent(); }
