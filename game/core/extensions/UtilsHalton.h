// Points that look random but never crowd: each new one falls where there is most room.
#pragma once
#include "engine/base/Maths.h"

namespace UtilsHaltonBox {
void Reset();
vec3 NextPosition(vec3 center, vec3 size);
} // namespace UtilsHaltonBox

namespace UtilsHaltonSequence {
extern vec3 currentPosition;                                             // each part 0 to 1
int64_t Increment(bool useX = true, bool useY = true, bool useZ = true); // how many there were; the others stay
void Reset();
} // namespace UtilsHaltonSequence
