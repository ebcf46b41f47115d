// Turns the field's values into triangles: one point in each cell that the surface crosses, one quad round each grid
// edge that it cuts. Meshes and collisions both come from here, so that they agree to the last bit.
#pragma once
#include <cstdint>
#include <cstring>
#include <memory>

#include "engine/base/Maths.h"

class TerrainField;

// Which edges of the grid get their quads: those from `first` on, along their own axis up to `lastAlong`, sideways up
// to `lastAcross`. At most 33 nodes each way.
struct NetRange {
    ivec3 first, lastAlong, lastAcross;
};

// Memory that is never cleared and kept for the next time.
template<class T> struct Scratch {
    std::unique_ptr<T[]> data;
    size_t size = 0, capacity = 0;

    T* grow(size_t more) {
        if (size + more > capacity) enlarge(size + more);
        return data.get() + size;
    }

private:
    void enlarge(size_t needed) {
        capacity = needed + needed / 2;
        std::unique_ptr<T[]> larger(new T[capacity]);
        if (size) std::memcpy(larger.get(), data.get(), size * sizeof(T));
        data = std::move(larger);
    }
};

struct NetPoint {
    float x, y, z;    // in the world
    int8_t normal[3]; // only with details
    uint64_t kinds;   // the same: a byte for each ground, with the number of its nodes
};

struct SurfaceNet {
    Scratch<NetPoint> points;
    Scratch<uint16_t> indices;

    // With details: normals and grounds too.
    void build(const TerrainField& field, const NetRange& range, bool details);
};
