#pragma once
#include "engine/base/Maths.h"

struct Triangle {
    vec3 a, b, c; // cross(b - a, c - a) points into the air
};
