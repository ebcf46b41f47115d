// What a patch of ground is made of before anyone digs in it, as content describes it.
#pragma once
#include "engine/describe/Describe.h"

ENUM(GroundKind, Topsoil, Clay, Sand, Slate, Basalt, Crystal, Magma)
constexpr int groundKinds = 7;
ENUM(GroundForm,
     Box,    //
     Ball,   // as long, high and wide as its size
     Column, // upright
     Cone,   // its tip on top
     Ring)   // lies flat; its height is as thick as it is

struct GroundLayer {
    RECORD(GroundLayer)
    GroundKind ground = GroundKind::Topsoil;
    float thickness = 5; // metres; the last layer reaches to the floor
};

// A thing of one ground, standing out of the surface or buried in it; or a room in it.
struct GroundSlab {
    RECORD(GroundSlab)
    vec3 center{0}, size{4, 1, 4}; // metres, relative to the patch
    GroundForm form = GroundForm::Box;
    GroundKind ground = GroundKind::Slate;
    vec3 turn{0};        // degrees, round its center
    bool hollow = false; // air in place of its ground

    vec3 reach() const { // of the box round it, half its size
        const glm::mat3 turned = glm::mat3_cast(fromEuler(turn));
        return glm::mat3(glm::abs(turned[0]), glm::abs(turned[1]), glm::abs(turned[2])) * size * 0.5f;
    }
};

// The surface lies at height 0, apart from the hills.
struct TerrainGround {
    RECORD(TerrainGround)
    vec2 size{48, 48}; // metres along x (at most 63.5) and z
    // Metres of its middle where people dig and stay; what lies round it gives their holes whole walls. 0: all of it.
    vec2 open{0};
    float depth = 90;  // metres
    float hills = 0;   // height of the gentle hills in metres, at most 2
    uint32_t seed = 1; // another seed, other hills
    std::vector<GroundLayer> layers;
    std::vector<GroundSlab> slabs;
    std::vector<GroundKind> bare; // what digs and blasts lay bare, by the number they name; none: that of the kind
    bool showsLayers = false;     // they lay bare what lies there, whatever they name
};
