// Distances to the edge of a shape, for outlines of any width.
#pragma once
#include <span>
#include <vector>

#include "engine/base/Maths.h"

// For each pixel of a coverage picture (0 to 1) how far outside of the shape it is, in pixels; at most 0.5 inside it.
std::vector<float> distancesTo(std::span<const float> coverage, ivec2 size);

// Exact distances to an outline of straight lines, negative inside and at most `reach`. The lines form closed loops,
// filled where they wind round; y grows downwards.
struct OutlineLine {
    vec2 from, to;
};
std::vector<float> outlineDistances(std::span<const OutlineLine> outline, ivec2 size, float reach);
