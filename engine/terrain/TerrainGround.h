// What a patch of ground is made of before anyone digs in it.
#pragma once
#include <cstdint>
#include <vector>

#include "engine/base/Maths.h"

constexpr int groundKinds = 7; // topsoil, clay, sand, slate, basalt, crystal, magma

struct GroundLayer {
    int ground = 0;
    float thickness = 5; // metres; the last layer reaches to the floor
};

// A block of one ground, standing out of the surface or buried in it.
struct GroundSlab {
    vec3 center{0}, size{4, 1, 4}; // metres, relative to the patch
    int ground = 3;
};

// The surface lies at height 0 round the middle of the patch.
struct TerrainGround {
    vec2 size{48, 48}; // metres along x (at most 63.5) and z
    float depth = 90;  // metres
    float hills = 0;   // height of the gentle hills in metres, at most 2
    uint32_t seed = 1; // another seed, other hills
    std::vector<GroundLayer> layers;
    std::vector<GroundSlab> slabs;
};
