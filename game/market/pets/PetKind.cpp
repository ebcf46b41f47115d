#include "game/market/pets/PetKind.h"

#include "game/core/numbers/UtilsNumber.h"
#include "game/market/pets/CraftStep.h"

// Each minigame has words of its own for the others.
DESCRIBE(PetKind) { FIELDS(ID, Description, RarityType, Thumbnail, AssetReference) }

double PetKind::FactorConverted() const { return UtilsNumber::ParseCompactNumber(Factor); }
double PetKind::Worth(int, const CraftStep& size) const { return FactorConverted() * size.ExtendPercent(); }
