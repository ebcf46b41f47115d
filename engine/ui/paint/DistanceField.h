// Distances to the edge of a shape, for outlines of any width.
#pragma once
#include <span>
#include <vector>

#include "engine/base/Maths.h"

// For each pixel of a coverage picture (0 to 1) the distance in pixels to the shape's edge, negative inside.
std::vector<float> edgeDistances(std::span<const float> coverage, ivec2 size);

// The same, exactly, for an outline of straight lines (y grows downwards, closed loops, filled where they wind round).
// Distances beyond `reach` come out as that.
struct OutlineLine {
    vec2 from, to;
};
std::vector<float> outlineDistances(std::span<const OutlineLine> outline, ivec2 size, float reach);
