/*
 * Spreads points evenly with the Halton sequence, in bases 2, 3 and 5 for x, y and z. The box and
 * the sequence count separately, each with one counter for all callers, and a Reset makes its own
 * points repeat from the start.
 */
#include "game/core/extensions/UtilsHalton.h"

// The digits of a number mirrored behind the point.
static float Halton(int64_t index, int base) {
    double result = 0, place = 1;
    // Takes the lowest digit first and shrinks the place before using it: 6 is 110 in base 2,
    // which gives 0 / 2 + 1 / 4 + 1 / 8 = 0.375.
    for (; index > 0; index /= base) result += double(index % base) * (place /= base);
    return float(result);
}

static int64_t _index = 0, _base2 = 0;

void UtilsHaltonBox::Reset() { _index = 0; }
vec3 UtilsHaltonBox::NextPosition(vec3 center, vec3 size) {
    int64_t i = _index++;
    // Subtracting a half centres the points on the box. Index 0 gives 0 on each axis, so the first
    // point is the corner at center - size / 2.
    return center + size * (vec3(Halton(i, 2), Halton(i, 3), Halton(i, 5)) - 0.5f);
}

vec3 UtilsHaltonSequence::currentPosition{0};
void UtilsHaltonSequence::Reset() {
    currentPosition = vec3(0);
    _base2 = 0;
}
int64_t UtilsHaltonSequence::Increment(bool useX, bool useY, bool useZ) {
    // Counts before use, so the first step gives 1/2, 1/3 and 1/5. An axis left out keeps its old
    // value, and skips this index when it is used again.
    _base2++;
    if (useX) currentPosition.x = Halton(_base2, 2);
    if (useY) currentPosition.y = Halton(_base2, 3);
    if (useZ) currentPosition.z = Halton(_base2, 5);
    return _base2;
}
