// The lawn round a place: flat near it, rolling hills further out. A rectangle in the middle stays open for ground
// that can be dug.
#pragma once
#include "engine/terrain/TerrainMesh.h"

struct Landscape {
    vec2 hole{48, 48}; // metres along x and z; zero for none
    float reach = 260; // metres from the middle to the edge
    float hills = 14;  // height of the highest hills
    float flat = 16;   // metres round the hole before they begin to rise
    uint32_t seed = 1;

    float heightAt(vec2 place) const;
    ChunkMesh mesh() const;
};
