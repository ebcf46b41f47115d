// What a patch of ground is made of before anyone digs in it, as content describes it.
#pragma once
#include "engine/describe/Describe.h"

constexpr int groundKinds = 7; // topsoil, clay, sand, slate, basalt, crystal, magma

struct GroundLayer {
    RECORD(GroundLayer)
    int ground = 0;
    float thickness = 5; // metres; the last layer reaches to the floor
};

// A block of one ground, standing out of the surface or buried in it.
struct GroundSlab {
    RECORD(GroundSlab)
    vec3 center{0}, size{4, 1, 4}; // metres, relative to the patch
    int ground = 3;
};

// The surface lies at height 0, apart from the hills.
struct TerrainGround {
    RECORD(TerrainGround)
    vec2 size{48, 48}; // metres along x (at most 63.5) and z
    float depth = 90;  // metres
    float hills = 0;   // height of the gentle hills in metres, at most 2
    uint32_t seed = 1; // another seed, other hills
    std::vector<GroundLayer> layers;
    std::vector<GroundSlab> slabs;
};
