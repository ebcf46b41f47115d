// The world's solids as plain triangles, for whoever makes something from them: a map to walk by, for example.
#pragma once
#include "engine/base/Maths.h"

struct SolidForm {
    std::vector<vec3> corners; // three for each triangle, in the world; cross(b - a, c - a) points outward
    bool filled = false;       // convex, and solid all through; others are thin
};

// Of all that stands still and stops who is on this layer, as far as it reaches into the box.
std::vector<SolidForm> solidForms(const Bounds& box, int layer);
