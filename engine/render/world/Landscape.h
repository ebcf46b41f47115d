// The lawn round a place: flat near it, rolling hills further out. A rectangle in the middle stays open for ground
// that can be dug.
#pragma once
#include "engine/describe/Describe.h"
#include "engine/terrain/TerrainMesh.h"

struct Landscape {
    RECORD(Landscape)
    vec2 hole{48, 48}; // metres along x and z; zero for none
    float reach = 170; // metres from the middle to the edge
    float hills = 9;   // height of the highest hills
    float flat = 16;   // metres round the hole before they begin to rise
    uint32_t seed = 1;

    float heightAt(vec2 place) const; // seen from the middle
};

// The landscape as triangles. What stands on it asks here, as their edges cut through the rounder hills.
class LandscapeNet {
public:
    explicit LandscapeNet(const Landscape& land);
    ChunkMesh mesh(vec3 middle) const;
    float heightAt(vec2 place) const;

private:
    float height(size_t x, size_t z) const { return heights[z * xs.size() + x]; }
    Landscape land;
    std::vector<float> xs, zs; // lines of the grid: even inside the hole, further and further apart outside
    std::vector<float> heights;
};
