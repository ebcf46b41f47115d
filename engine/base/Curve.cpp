/*
 * Finds the two keys around a time and blends their values and slopes.
 */
#include "engine/base/Curve.h"

float Curve::at(float time) const {
    if (keys.empty()) return 0;
    if (!(time > keys.front().time)) return keys.front().value;
    if (!(time < keys.back().time)) return keys.back().value;
    // Keys at the same time are passed over together, so the length below is above 0.
    size_t next = 1;
    while (keys[next].time <= time) next++;
    const CurveKey &a = keys[next - 1], &b = keys[next];
    float length = b.time - a.time, t = (time - a.time) / length;
    float u = 1 - t; // cubic Hermite
    return u * u * ((1 + 2 * t) * a.value + t * length * a.out) + t * t * ((1 + 2 * u) * b.value - u * length * b.in);
}
