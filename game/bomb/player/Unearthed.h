// What stuck in the earth where a bomb bursts flies out of it: carrots, jars, bones, biscuits.
#pragma once
#include "engine/base/Maths.h"

namespace Unearthed {
void play(vec3 place, float size); // of the blast; a plain one has 1
} // namespace Unearthed
