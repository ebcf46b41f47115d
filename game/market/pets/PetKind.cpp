#include "game/market/pets/PetKind.h"

#include "game/core/numbers/UtilsNumber.h"

// Each minigame has words of its own for the others.
DESCRIBE(PetKind) { FIELDS(ID, Description, RarityType, Thumbnail, AssetReference) }

double PetKind::FactorConverted() const { return UtilsNumber::ParseCompactNumber(Factor); }
