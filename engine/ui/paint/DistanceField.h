// Distances to the edge of a shape, for outlines of any width.
#pragma once
#include <span>
#include <vector>

#include "engine/base/Maths.h"

// For each pixel of a coverage picture (0 to 1) the distance in pixels to the shape's edge, negative inside.
std::vector<float> edgeDistances(std::span<const float> coverage, ivec2 size);
