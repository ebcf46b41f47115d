// What the parts of a visit to the spaces know of each other.
#pragma once
#include "engine/base/CValue.h"

class ZTL_Character;
class ZTL_Space;

namespace ZTL_Static {
inline Ref<ZTL_Character> Player;
inline Ref<ZTL_Space> Space; // where everybody starts; none while the way there is under way

inline CValue<double> BoostFactor{0};           // rockets that the player's pets add to each one he collects
inline CValue<double> MaxLogicHeightReached{0}; // in this flight; it is what the landing pays
inline CValue<float> SpaceProgress{0};          // of the space that the player is in, 0 to 1
} // namespace ZTL_Static
