#include "game/market/pets/PetKind.h"

#include "game/market/pets/Pet_Craft_Info.h"

// Each minigame has words of its own for the others.
DESCRIBE(PetKind) { FIELDS(ID, Description, RarityType, Thumbnail, AssetReference) }

double PetKind::Worth(int, const Pet_Craft_Info& size) const { return CoinFactorConverted() * size.ExtendPercent(); }
