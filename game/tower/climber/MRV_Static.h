// What the towers' worlds and pets do for everybody who climbs.
#pragma once
#include "engine/base/CValue.h"

namespace MRV_Static {
inline CValue<double> CoinFactor{1}; // of the player's pets; 0, without any, counts as 1
inline CValue<double> MapCoinMultiplier{1}, MapClimbSpeedMultiplier{1};
} // namespace MRV_Static
