#include "engine/terrain/SurfaceNet.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

#include "engine/base/Float4.h"
#include "engine/terrain/TerrainField.h"

namespace {
constexpr int most = 34; // cells along an edge of the largest range, and one more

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

// Which cells a range takes, and which of its edges have all their four cells. Counted from `low`.
struct Edges {
    Edges(const NetRange& range, ivec3 lastCell)
        : low(glm::max(range.first - 1, ivec3(0))),
          cells(glm::min(glm::max(range.lastAlong, range.lastAcross), lastCell) - low + 1), first(range.first - low),
          across(glm::max(first, ivec3(1))), lastAlong(glm::min(range.lastAlong, lastCell) - low),
          lastAcross(glm::min(range.lastAcross, lastCell) - low),
          alongX(bitsBelow(lastAlong.x + 1) & ~bitsBelow(first.x)),
          acrossX(bitsBelow(lastAcross.x + 1) & ~bitsBelow(across.x)) {}
    bool empty() const { return cells.x <= 0 || cells.y <= 0 || cells.z <= 0; }

    ivec3 low, cells, first, across, lastAlong, lastAcross;
    uint64_t alongX, acrossX; // as bits
};

struct Layer {
    int y;
    const uint64_t *below, *above;  // a row of bits for each z: which nodes are in the ground
    uint16_t (*now)[most];          // the point of each crossed cell, by z and x
    const uint16_t (*before)[most]; // and of those in the layer below
};

// The nodes of a layer as bits. -1 when all are air, 1 when all are ground.
int readNodes(const TerrainField& field, const Edges& edges, int y, uint64_t* rows) {
    const int8_t* row = field.distances() + field.index(edges.low.x, edges.low.y + y, edges.low.z);
    uint64_t any = 0, all = ~0ull;
    for (int z = 0; z <= edges.cells.z; z++, row += TerrainField::rowLength) {
        rows[z] = solidBits(row, edges.cells.x + 1);
        any |= rows[z], all &= rows[z];
    }
    const uint64_t used = bitsBelow(edges.cells.x + 1);
    return (any & used) == 0 ? -1 : (all & used) == used ? 1 : 0;
}

// Collects the cells of a layer that the surface crosses; their points will be numbered from `start` on.
void findCells(const TerrainField& field, const Edges& edges, const Layer& layer, size_t start, bool details,
               Cells& cells) {
    constexpr size_t row = TerrainField::rowLength;
    const size_t first = field.index(edges.low.x, edges.low.y + layer.y, edges.low.z);
    const size_t up = size_t(field.nodes().z) * row;
    const uint64_t inside = bitsBelow(edges.cells.x);
    cells.count = 0;
    for (int z = 0; z < edges.cells.z; z++) {
        const uint64_t *below = layer.below + z, *above = layer.above + z;
        const uint64_t any = below[0] | below[1] | above[0] | above[1];
        const uint64_t all = below[0] & below[1] & above[0] & above[1];
        for (uint64_t crossed = (any | any >> 1) & ~(all & all >> 1) & inside; crossed; crossed &= crossed - 1) {
            const int x = __builtin_ctzll(crossed), n = cells.count++;
            const size_t at = first + size_t(z) * row + size_t(x);
            const int8_t* d = field.distances() + at;
            cells.corner[0][n] = d[0], cells.corner[1][n] = d[1];
            cells.corner[2][n] = d[row], cells.corner[3][n] = d[row + 1];
            cells.corner[4][n] = d[up], cells.corner[5][n] = d[up + 1];
            cells.corner[6][n] = d[up + row], cells.corner[7][n] = d[up + row + 1];
            cells.x[n] = uint16_t(edges.low.x + x), cells.z[n] = uint16_t(edges.low.z + z);
            layer.now[z][x] = uint16_t(start + size_t(n));
            if (!details) continue;
            const uint8_t* g = field.grounds() + at;
            cells.grounds[n] = pairAt(g) | uint64_t(pairAt(g + row)) << 16 | uint64_t(pairAt(g + up)) << 32 |
                               uint64_t(pairAt(g + up + row)) << 48;
        }
    }
}

// A quad round each edge that the surface cuts, between the points of its four cells.
uint16_t* addQuads(const Edges& edges, const Layer& layer, const NetPoint* points, uint16_t* out) {
    const auto [y, below, above, now, before] = layer;
    const bool upright = y >= edges.first.y && y <= edges.lastAlong.y;
    const bool flat = y >= edges.across.y && y <= edges.lastAcross.y;
    auto each = [&](uint64_t cut, int z, auto&& quad) {
        for (; cut; cut &= cut - 1) {
            const int x = __builtin_ctzll(cut);
            const auto [a, b, c, d] = quad(x);
            out = addQuad(points, out, !(below[z] >> x & 1), a, b, c, d);
        }
    };
    using Corners = std::array<uint16_t, 4>;
    for (int z = std::min(edges.first.z, edges.across.z); z < edges.cells.z; z++) {
        const bool zAcross = z >= edges.across.z && z <= edges.lastAcross.z;
        if (upright && zAcross) // along y
            each((below[z] ^ above[z]) & edges.acrossX, z,
                 [&](int x) { return Corners{now[z - 1][x - 1], now[z][x - 1], now[z][x], now[z - 1][x]}; });
        if (flat && zAcross) // along x
            each((below[z] ^ below[z] >> 1) & edges.alongX, z,
                 [&](int x) { return Corners{before[z - 1][x], now[z - 1][x], now[z][x], before[z][x]}; });
        if (flat && z >= edges.first.z && z <= edges.lastAlong.z) // along z
            each((below[z] ^ below[z + 1]) & edges.acrossX, z,
                 [&](int x) { return Corners{before[z][x - 1], before[z][x], now[z][x], now[z][x - 1]}; });
    }
    return out;
}
} // namespace

void SurfaceNet::build(const TerrainField& field, const NetRange& range, bool details) {
    points.size = indices.size = 0;
    const ivec3 lastCell = field.nodes() - 2;
    const Edges edges(range, lastCell);
    if (edges.empty()) return;
    const ivec3 high = edges.low + edges.cells - 1;
    const bool isAtSide = edges.low.x == 0 || edges.low.z == 0 || high.x == lastCell.x || high.z == lastCell.z;

    Cells cells;
    uint64_t solid[2][most + 1];     // of two layers of nodes
    uint16_t pointAt[2][most][most]; // by cell, for two layers of cells
    int kindBelow = readNodes(field, edges, 0, solid[0]);
    for (int y = 0; y < edges.cells.y; y++) {
        const Layer layer{y, solid[y & 1], solid[~y & 1], pointAt[y & 1], pointAt[~y & 1]};
        const int kind = readNodes(field, edges, y + 1, solid[~y & 1]);
        if (kind == std::exchange(kindBelow, kind) && kind != 0) continue; // the surface is elsewhere
        const size_t start = points.size;
        findCells(field, edges, layer, start, details, cells);
        const vec3 corner = field.origin() + vec3(0, edges.low.y + y, 0) * TerrainField::spacing;
        placePoints(cells, corner, details, points.grow(size_t(cells.count) + 4));
        if (isAtSide) reachSides(cells, lastCell, corner, points.data.get() + start);
        points.size += size_t(cells.count);
        // At most three edges belong to each crossed cell and its lower neighbours.
        uint16_t* out = indices.grow(size_t(cells.count) * 18 + 18);
        indices.size = size_t(addQuads(edges, layer, points.data.get(), out) - indices.data.get());
    }
}
