// Ground that can be dug: how far each node of a half-metre grid lies from the surface, and which ground it is.
// Knows nothing of drawing or physics; both read the same triangles from it.
#pragma once
#include <cstdint>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/terrain/TerrainGround.h"

struct Triangle;

// Chunks whose surface must be made anew, each once.
using ChunkSet = std::vector<ivec3>;

class TerrainField {
public:
    static constexpr float spacing = 0.5f;  // metres between two nodes
    static constexpr int chunkSize = 32;    // cells along each edge of a chunk
    static constexpr int rowLength = 128;   // nodes in memory along x, whatever the patch's width
    static constexpr float fullValue = 127; // stored for a distance of a metre and more

    // The patch's middle at height 0 comes to lie at `position`.
    explicit TerrainField(const TerrainGround& ground, vec3 position = vec3(0));

    static constexpr int asItWas = -1; // leaves the ground unpainted

    // Empties a sphere and paints what is laid bare. False: nothing was there to change.
    // Opacity below 1 only thins the ground.
    bool dig(vec3 center, float radius, int ground, float opacity, ChunkSet& dirty);
    // Brings back the original ground inside a sphere.
    bool reset(vec3 center, float radius, ChunkSet& dirty);

    // Metres to the surface, below 0 in the ground; never more than one metre, and 1 beside the field.
    float distanceAt(vec3 point) const;
    bool solid(vec3 point) const { return distanceAt(point) < 0; }
    GroundKind groundAt(vec3 point) const;
    // A sphere of this radius round the point is free of ground; never more than about 0.9 m, 0 in the ground.
    float freeDistance(vec3 point) const;
    // The first surface that a straight way meets from the air; false when it is free. `direction` has length 1.
    bool ray(vec3 from, vec3 direction, float length, float& distance, vec3& normal) const;
    // Adds the surface's triangles near the box, the very ones that are drawn.
    void triangles(const Bounds& box, std::vector<Triangle>& out) const;

    Bounds bounds() const;         // of the nodes, in the world
    bool covers(vec3 place) const; // as seen from above
    Bounds open() const;           // where people dig and stay
    bool isOpen(vec3 place) const; // the same, as seen from above
    ivec3 nodes() const { return size; }
    ivec3 chunks() const { return chunkCount; }
    vec3 origin() const { return corner; } // where node (0, 0, 0) stands
    // Distances in 1/127 m, positive in the air, and ground indices; x runs fastest, then z, then y.
    const int8_t* distances() const { return distance.data(); }
    const uint8_t* grounds() const { return ground.data(); }
    size_t index(int x, int y, int z) const { return (size_t(y) * size.z + z) * rowLength + x; }

    uint64_t hash() const; // equal fields, equal hashes within one run

private:
    // `low` is the field's corner in the patch's own space.
    void layGround(const TerrainGround& described, vec3 low);
    void laySlab(const GroundSlab& slab, vec3 low);
    template<class Row> bool edit(vec3 center, float reach, ChunkSet& dirty, bool spoils, Row&& row);

    // Whether the surface goes through one of these cells: if not, all their nodes are air, or all are ground.
    bool crossed(ivec3 first, ivec3 last) const;

    static uint64_t newState();

    uint64_t state = newState();    // another number after each change, and in each field
    ivec3 size, chunkCount, blocks; // nodes, chunks of cells, chunks of nodes
    vec3 corner;
    vec3 rim{0}; // metres round what is open
    std::vector<int8_t> distance;
    std::vector<uint8_t> ground;
    struct OriginalLayer {
        std::vector<int8_t> distance;
        std::vector<uint8_t> ground;
        size_t step; // from row to row; 0 when one row stands for all
    };
    std::vector<OriginalLayer> originals; // by height, as it was before anyone dug
    std::vector<uint8_t> edited;          // by block: may differ from the original
};
