// A value drawn over time by keys, for eases and tuning tables.
#pragma once
#include <vector>

struct CurveKey {
    float time = 0, value = 0;
    float in = 0, out = 0; // slopes before and after the key

    bool operator==(const CurveKey&) const = default;
};

struct Curve {
    std::vector<CurveKey> keys; // in order of time

    // Before the first key and after the last the value stands still; 0 without keys.
    float at(float time) const;
    bool operator==(const Curve&) const = default;
};
