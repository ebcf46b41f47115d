// What stuck in the earth where a bomb bursts flies out of it: carrots, jars, bones, biscuits. By turns
// all of it, or giants of a single kind.
#pragma once
#include "engine/base/Maths.h"

namespace Unearthed {
void play(vec3 place, float size); // of the blast; a plain one has 1
} // namespace Unearthed
