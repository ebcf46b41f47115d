// What all shaders of the world share: the values of the present view and the functions that light a surface.
#pragma once
#include "engine/render/gpu/Shader.h"

// Places are relative to the eye, colours decoded (power 2.2). The order is the shaders' own.
struct FrameBlock {
    mat4 toClip{1}, toShadow{1}, toFarShadow{1};
    vec4 eye{0};         // in the world; w: seconds, for what moves by itself
    vec4 ahead{0};       // where the view looks; w: how strong a round backdrop is, or 0
    vec4 toSun{0};       // w: metres a texel of the shadow map
    vec4 sun{0};         // w: 1 when there is a shadow map, 2 when it is read only once a pixel
    vec4 skyLight{0};    // w: stars
    vec4 groundLight{0}; // w: 1 for fog of its own colour
    vec4 rim{0};         // w: metres a texel of the far shadow map, or 0
    vec4 lamp{0};        // its place; w: reach
    vec4 lampLight{0};
    vec4 hero{0}, heroHalf{0}; // his middle, and from there to his head; w: the height of his soles
    vec4 skyTop{0}, skyMiddle{0}, skyHorizon{0}, skyBelow{0};
    vec4 milk{0};     // the colour of clouds round the eye; w: density
    vec4 fog{0};      // its colour; w: density
    vec4 fogStart{0}; // x alone; y: how many lamps there are; z: how much of the sky is mirrored
    vec4 grassDark{0}, grassLight{0};
    vec4 cut{0, 0, 0, 1}; // through the earth: towards the eye, and how far from it; what lies beyond that isn't shown
    vec4 sight{0};        // to the hero behind it; w: height over which nothing may hide him
    vec4 lamps[8]{};      // their places; w: reach
    vec4 lampColors[8]{};
};

vec3 decoded(const Color& color);

// Where the world's shaders find their textures.
inline constexpr Shader::Unit worldUnits[] = {{"shadowMap", 0},    {"joints", 1},    {"palettes", 2},
                                              {"tile", 3},         {"puffs", 3},     {"surface", 4},
                                              {"farShadowMap", 5}, {"distances", 6}, {"motifTile", 7}};

// GLSL: the block, skyColor(direction), lampsAt(place, normal), milky(color, place), leftBefore(place), finish(color),
// and inSight(place).
extern const char* const frameSource;
// GLSL: struct Surface and lit(surface), shadowAt(place, normal), fogged(color, place, amount).
extern const char* const lightSource;
