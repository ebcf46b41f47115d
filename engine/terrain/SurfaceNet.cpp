#include "engine/terrain/SurfaceNet.h"

#include <algorithm>
#include <cmath>

#include "engine/terrain/TerrainField.h"

namespace {
constexpr int most = 34; // cells along an edge of the largest range, and one more

typedef float float4 __attribute__((ext_vector_type(4)));
typedef int int4 __attribute__((ext_vector_type(4)));
typedef int8_t bytes4 __attribute__((ext_vector_type(4)));
typedef int8_t bytes16 __attribute__((ext_vector_type(16)));
typedef bool bits16 __attribute__((ext_vector_type(16)));

// Cells of one layer that the surface crosses, waiting for their points.
struct Cells {
    int count = 0;
    // Corner values; the corner's number holds x in bit 0, z in bit 1, y in bit 2.
    alignas(16) int8_t corner[8][most * most + 4];
    uint16_t x[most * most], z[most * most]; // in the whole field, or chunks would round their borders differently
    uint64_t grounds[most * most];           // of the eight nodes
};

// One bit a node, set in the ground.
uint64_t solidBits(const int8_t* row, int count) {
    uint64_t bits = 0;
    for (int i = 0; i < count; i += 16) {
        bytes16 values;
        std::memcpy(&values, row + i, 16);
        bits16 solid = __builtin_convertvector(values < 0, bits16);
        uint16_t word;
        std::memcpy(&word, &solid, 2);
        bits |= uint64_t(word) << i;
    }
    return bits;
}

uint16_t pairAt(const void* bytes) {
    uint16_t pair;
    std::memcpy(&pair, bytes, 2);
    return pair;
}

float4 load4(const int8_t* values) {
    bytes4 four;
    std::memcpy(&four, values, 4);
    return __builtin_convertvector(four, float4);
}

// Adds where the surface cuts the edge from a to b to the sums.
struct Cuts {
    float4 count = 0, along = 0;
    void add(float4 a, float4 b, float4& edges) {
        int4 cut = (a < 0) != (b < 0);
        float4 one = cut ? float4(1) : float4(0);
        along += cut ? a / (a - b) : float4(0);
        count += one;
        edges = one;
    }
};

constexpr uint64_t eachByte = 0x0101010101010101ull;

void describeGround(uint64_t nodes, NetPoint& out) {
    const uint64_t first = nodes & 255;
    if (nodes == first * eachByte) { // nearly always
        out.kinds = 8ull << first * 8;
        return;
    }
    out.kinds = 0;
    for (int i = 0; i < 8; i++) out.kinds += 1ull << (nodes >> i * 8 & 255) * 8;
}

// The middle of the points where the surface cuts a cell's edges, for all cells of a layer.
void placePoints(const Cells& cells, vec3 corner, bool details, NetPoint* out) {
    for (int i = 0; i < cells.count; i += 4) {
        float4 v[8];
        for (int c = 0; c < 8; c++) v[c] = load4(cells.corner[c] + i);
        Cuts alongX, alongY, alongZ;
        float4 x0, x1, x2, x3, y0, y1, y2, y3, z0, z1, z2, z3;
        alongX.add(v[0], v[1], x0);
        alongX.add(v[2], v[3], x1); // z
        alongX.add(v[4], v[5], x2); // y
        alongX.add(v[6], v[7], x3); // y and z
        alongZ.add(v[0], v[2], z0);
        alongZ.add(v[1], v[3], z1); // x
        alongZ.add(v[4], v[6], z2); // y
        alongZ.add(v[5], v[7], z3); // x and y
        alongY.add(v[0], v[4], y0);
        alongY.add(v[1], v[5], y1); // x
        alongY.add(v[2], v[6], y2); // z
        alongY.add(v[3], v[7], y3); // x and z
        float4 share = 1 / (alongX.count + alongY.count + alongZ.count);
        float4 px = (alongX.along + (z1 + z3) + (y1 + y3)) * share;
        float4 py = (alongY.along + (x2 + x3) + (z2 + z3)) * share;
        float4 pz = (alongZ.along + (x1 + x3) + (y2 + y3)) * share;

        int4 nx = 0, ny = 0, nz = 0;
        if (details) {
            // How the values grow across the cell, at the point's own height in it.
            auto mix = [](float4 a, float4 b, float4 t) { return a + (b - a) * t; };
            float4 gx = mix(mix(v[1] - v[0], v[3] - v[2], pz), mix(v[5] - v[4], v[7] - v[6], pz), py);
            float4 gy = mix(mix(v[4] - v[0], v[5] - v[1], px), mix(v[6] - v[2], v[7] - v[3], px), pz);
            float4 gz = mix(mix(v[2] - v[0], v[3] - v[1], px), mix(v[6] - v[4], v[7] - v[5], px), py);
            float4 scale = 127 / __builtin_elementwise_sqrt(gx * gx + gy * gy + gz * gz + 1e-6f);
            nx = __builtin_convertvector(gx * scale, int4);
            ny = __builtin_convertvector(gy * scale, int4);
            nz = __builtin_convertvector(gz * scale, int4);
        }
        int count = std::min(4, cells.count - i);
        for (int k = 0; k < count; k++) {
            NetPoint& p = out[i + k];
            p.x = (corner.x + float(cells.x[i + k]) * TerrainField::spacing) + px[k] * TerrainField::spacing;
            p.y = corner.y + py[k] * TerrainField::spacing;
            p.z = (corner.z + float(cells.z[i + k]) * TerrainField::spacing) + pz[k] * TerrainField::spacing;
            if (details) {
                p.normal[0] = int8_t(nx[k]), p.normal[1] = int8_t(ny[k]), p.normal[2] = int8_t(nz[k]);
                describeGround(cells.grounds[i + k], p);
            }
        }
    }
}

// Where the surface leaves the field through a side its outermost points lie on that side, as high as it is there: the
// ground beside the field joins without a slot.
void reachSides(const Cells& cells, ivec3 lastCell, vec3 corner, NetPoint* out) {
    for (int n = 0; n < cells.count; n++) {
        const int x = cells.x[n], z = cells.z[n];
        const bool sideX = x == 0 || x == lastCell.x, sideZ = z == 0 || z == lastCell.z;
        if (!sideX && !sideZ) continue;
        float height = 0, cuts = 0;
        for (int c = 0; c < 4; c++) {
            const int atX = x + (c & 1), atZ = z + (c >> 1);
            if ((sideX && atX != 0 && atX != lastCell.x + 1) || (sideZ && atZ != 0 && atZ != lastCell.z + 1)) continue;
            const float below = cells.corner[c][n], above = cells.corner[c + 4][n];
            if ((below < 0) == (above < 0)) continue;
            height += below / (below - above);
            cuts++;
        }
        if (cuts == 0) continue;
        if (sideX) out[n].x = corner.x + float(x == 0 ? 0 : x + 1) * TerrainField::spacing;
        if (sideZ) out[n].z = corner.z + float(z == 0 ? 0 : z + 1) * TerrainField::spacing;
        out[n].y = corner.y + height / cuts * TerrainField::spacing;
    }
}

float squaredDistance(const NetPoint& a, const NetPoint& b) {
    float x = a.x - b.x, y = a.y - b.y, z = a.z - b.z;
    return x * x + y * y + z * z;
}

// Two triangles, split along the shorter diagonal; `flipped` turns their faces round.
uint16_t* addQuad(const NetPoint* points, uint16_t* out, bool flipped, uint16_t a, uint16_t b, uint16_t c, uint16_t d) {
    uint16_t first = flipped ? d : b, last = flipped ? b : d;
    bool acrossA = squaredDistance(points[a], points[c]) <= squaredDistance(points[b], points[d]);
    out[0] = a, out[1] = first, out[2] = acrossA ? c : last;
    out[3] = acrossA ? a : first, out[4] = c, out[5] = last;
    return out + 6;
}

uint64_t bitsBelow(int count) { return count <= 0 ? 0 : count >= 64 ? ~0ull : (1ull << count) - 1; }
} // namespace

void SurfaceNet::build(const TerrainField& field, const NetRange& range, bool details) {
    points.size = indices.size = 0;
    const ivec3 lastCell = field.nodes() - 2;
    const ivec3 low = glm::max(range.first - 1, ivec3(0));
    const ivec3 high = glm::min(glm::max(range.lastAlong, range.lastAcross), lastCell);
    if (low.x > high.x || low.y > high.y || low.z > high.z) return;
    const ivec3 cellCount = high - low + 1;
    // Edges that have all their four cells, counted from `low`.
    const ivec3 first = range.first - low;
    const ivec3 across = glm::max(first, ivec3(1));
    const ivec3 lastAlong = glm::min(range.lastAlong, lastCell) - low;
    const ivec3 lastAcross = glm::min(range.lastAcross, lastCell) - low;
    const uint64_t alongX = bitsBelow(lastAlong.x + 1) & ~bitsBelow(first.x);
    const uint64_t acrossX = bitsBelow(lastAcross.x + 1) & ~bitsBelow(across.x);
    const uint64_t inCells = bitsBelow(cellCount.x);

    Cells cells;
    uint64_t solid[2][most + 1];     // of two layers of nodes
    uint16_t pointAt[2][most][most]; // by cell, for two layers of cells
    auto readLayer = [&](int y, uint64_t* rows) {
        const int8_t* row = field.distances() + field.index(low.x, y, low.z);
        uint64_t any = 0, all = ~0ull;
        for (int z = 0; z <= cellCount.z; z++, row += TerrainField::rowLength) {
            rows[z] = solidBits(row, cellCount.x + 1);
            any |= rows[z], all &= rows[z];
        }
        uint64_t used = bitsBelow(cellCount.x + 1);
        return (any & used) == 0 ? -1 : (all & used) == used ? 1 : 0; // all air, all ground, or mixed
    };
    int kindBelow = readLayer(low.y, solid[0]);
    for (int y = 0; y < cellCount.y; y++) {
        const uint64_t* below = solid[y & 1];
        uint64_t* above = solid[~y & 1];
        int kind = readLayer(low.y + y + 1, above);
        bool empty = kind != 0 && kind == kindBelow;
        kindBelow = kind;
        if (empty) continue;
        auto& now = pointAt[y & 1];
        const auto& before = pointAt[~y & 1];

        cells.count = 0;
        const size_t start = points.size;
        const int8_t* distances = field.distances() + field.index(low.x, low.y + y, low.z);
        const uint8_t* grounds = field.grounds() + field.index(low.x, low.y + y, low.z);
        const size_t layer = size_t(field.nodes().z) * TerrainField::rowLength;
        for (int z = 0; z < cellCount.z; z++) {
            uint64_t any = below[z] | below[z + 1] | above[z] | above[z + 1];
            uint64_t all = below[z] & below[z + 1] & above[z] & above[z + 1];
            uint64_t crossed = (any | any >> 1) & ~(all & all >> 1) & inCells;
            for (; crossed; crossed &= crossed - 1) {
                int x = __builtin_ctzll(crossed), n = cells.count++;
                size_t at = size_t(z) * TerrainField::rowLength + x;
                const int8_t* d = distances + at;
                cells.corner[0][n] = d[0], cells.corner[1][n] = d[1];
                cells.corner[2][n] = d[TerrainField::rowLength], cells.corner[3][n] = d[TerrainField::rowLength + 1];
                d += layer;
                cells.corner[4][n] = d[0], cells.corner[5][n] = d[1];
                cells.corner[6][n] = d[TerrainField::rowLength], cells.corner[7][n] = d[TerrainField::rowLength + 1];
                cells.x[n] = uint16_t(low.x + x), cells.z[n] = uint16_t(low.z + z);
                now[z][x] = uint16_t(start + n);
                if (details) {
                    const uint8_t* g = grounds + at;
                    uint64_t eight = pairAt(g) | uint64_t(pairAt(g + TerrainField::rowLength)) << 16 |
                                     uint64_t(pairAt(g + layer)) << 32 |
                                     uint64_t(pairAt(g + layer + TerrainField::rowLength)) << 48;
                    cells.grounds[n] = eight;
                }
            }
        }
        vec3 corner = field.origin() + vec3(0, low.y + y, 0) * TerrainField::spacing;
        placePoints(cells, corner, details, points.grow(cells.count + 4));
        if (low.x == 0 || low.z == 0 || high.x == lastCell.x || high.z == lastCell.z)
            reachSides(cells, lastCell, corner, points.data.get() + start);
        points.size += cells.count;

        const NetPoint* p = points.data.get();
        // At most three edges belong to each crossed cell and its lower neighbours.
        uint16_t* out = indices.grow(size_t(cells.count) * 18 + 18);
        bool upright = y >= first.y && y <= lastAlong.y, flat = y >= across.y && y <= lastAcross.y;
        for (int z = std::min(first.z, across.z); z < cellCount.z; z++) {
            bool zAcross = z >= across.z && z <= lastAcross.z;
            if (upright && zAcross) // along y
                for (uint64_t cut = (below[z] ^ above[z]) & acrossX; cut; cut &= cut - 1) {
                    int x = __builtin_ctzll(cut);
                    out = addQuad(p, out, !(below[z] >> x & 1), now[z - 1][x - 1], now[z][x - 1], now[z][x],
                                  now[z - 1][x]);
                }
            if (!flat) continue;
            if (zAcross) // along x
                for (uint64_t cut = (below[z] ^ below[z] >> 1) & alongX; cut; cut &= cut - 1) {
                    int x = __builtin_ctzll(cut);
                    out =
                        addQuad(p, out, !(below[z] >> x & 1), before[z - 1][x], now[z - 1][x], now[z][x], before[z][x]);
                }
            if (z >= first.z && z <= lastAlong.z) // along z
                for (uint64_t cut = (below[z] ^ below[z + 1]) & acrossX; cut; cut &= cut - 1) {
                    int x = __builtin_ctzll(cut);
                    out =
                        addQuad(p, out, !(below[z] >> x & 1), before[z][x - 1], before[z][x], now[z][x], now[z][x - 1]);
                }
        }
        indices.size = size_t(out - indices.data.get());
    }
}
