/*
 * Shapes the time of a movement: the kind's number is split into a family of curves and a
 * direction, and one formula per family serves all three directions.
 */
#include "engine/base/Ease.h"

#include <cmath>

#include "engine/base/Maths.h"

namespace {

float bounceIn(float t) {
    // Four parabolas, the highest last.
    t = 1 - t;
    // The parabolas meet at height 1: at 8 / 11 the second gives 7.5625 * (2 / 11)² + 0.75 = 1.
    float middle = t < 4 / 11.f ? 0 : t < 8 / 11.f ? 6 / 11.f : t < 10 / 11.f ? 9 / 11.f : 10.5f / 11;
    float floor = t < 4 / 11.f ? 0 : t < 8 / 11.f ? 0.75f : t < 10 / 11.f ? 0.9375f : 0.984375f;
    return 1 - (7.5625f * (t - middle) * (t - middle) + floor);
}

// The way in; the way out is its mirror, and both together have wider swings where there are any.
float in(int family, float t, bool both) {
    switch (family) {
    case 0: return 1 - std::cos(t * pi / 2);
    case 1: return t * t;
    case 2: return t * t * t;
    case 3: return t * t * t * t;
    case 4: return t * t * t * t * t;
    case 5: return std::exp2(10 * (t - 1));
    case 6: return 1 - std::sqrt(1 - t * t);
    case 7: return std::exp2(10 * (t - 1)) * std::cos((t - 1) * 2 * pi / (both ? 0.45f : 0.3f));
    case 8: {
        float overshoot = 1.70158f * (both ? 1.525f : 1);
        return t * t * ((overshoot + 1) * t - overshoot);
    }
    default: return bounceIn(t);
    }
}

} // namespace

float ease(Ease kind, float t) {
    // Exact ends, since some formulas miss them: 2^-10 isn't 0. NaN ends here too.
    if (!(t > 0)) return 0;
    if (t >= 1) return 1;
    // OutCubic has number 7: family 2, direction 1.
    int number = int(kind) - int(Ease::InSine), family = number / 3;
    if (number < 0 || kind > Ease::InOutBounce) return t;
    switch (number % 3) {
    case 0: return in(family, t, false);
    case 1: return 1 - in(family, 1 - t, false);
    default: return t < 0.5f ? in(family, 2 * t, true) / 2 : 1 - in(family, 2 - 2 * t, true) / 2;
    }
}
