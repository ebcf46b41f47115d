// Shakes what the player sees after a blow. The camera itself stands still, and with it its rig and the ears.
#pragma once
#include "engine/base/Maths.h"

namespace ViewShake {
// Strength in metres, swings a second (phones show no more than 15), seconds until a third is left. Felt whole up to 9
// m away and not at all from 40 m on; of several at once the strongest counts.
void hit(float strength, float pace, float fade, vec3 place);
} // namespace ViewShake
