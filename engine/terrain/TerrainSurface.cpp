/*
 * Keeps a mesh for each chunk and a coarse grid of sky light, and gives each vertex its occlusion
 * and sky. An update first casts light down through the grid, then meshes and lights the dirty
 * chunks. Casting may also change the light of chunks whose shape stayed the same; these are
 * flagged and lit again a few at a time by spreadLight. The grid has points a metre apart, every
 * second node, with a rim of one point round it in x and z, so lookups add 1 there but not in
 * height.
 */
#include "engine/terrain/TerrainSurface.h"

#include <algorithm>
#include <cmath>
#include <cstring>

#include "engine/base/Float4.h"

namespace {
constexpr float skySpacing = TerrainField::spacing * 2;
constexpr int skyPerChunk = TerrainField::chunkSize / 2;

// How much light passes a point whose surface is `distance` away, of 256.
uint16_t passing(int16_t distance) { return uint16_t(std::clamp<int16_t>(int16_t((distance + 32) * 3), 0, 256)); }

template<class T> using Bytes4 = T __attribute__((ext_vector_type(4)));

struct Points { // four at a time
    float4 x, y, z;
};

// Blends a grid's values between the eight nodes round each point; the points count in nodes.
template<class T> float4 sample(const T* grid, ivec3 size, size_t rowLength, const Points& points) {
    // Stopping just short of the last node leaves room for the neighbour at +1: with 97 nodes,
    // 95.999 gives cell 95 and neighbour 96.
    const float4 x = clampTo(points.x, float(size.x) - 1.001f), y = clampTo(points.y, float(size.y) - 1.001f),
                 z = clampTo(points.z, float(size.z) - 1.001f);
    const int4 cellX = __builtin_convertvector(x, int4), cellY = __builtin_convertvector(y, int4),
               cellZ = __builtin_convertvector(z, int4);
    const size_t layer = rowLength * size_t(size.z);
    // Sorted by corner, then by point, so that one corner of all four points loads as one vector.
    // Counting corners, x changes fastest, then z, then y. The four-byte copies below need T to be
    // one byte wide.
    T corner[8][4];
    for (int i = 0; i < 4; i++) {
        const T* v = grid + size_t(cellY[i]) * layer + size_t(cellZ[i]) * rowLength + size_t(cellX[i]);
        corner[0][i] = v[0], corner[1][i] = v[1];
        corner[2][i] = v[rowLength], corner[3][i] = v[rowLength + 1];
        v += layer;
        corner[4][i] = v[0], corner[5][i] = v[1];
        corner[6][i] = v[rowLength], corner[7][i] = v[rowLength + 1];
    }
    const float4 inX = x - __builtin_convertvector(cellX, float4), inY = y - __builtin_convertvector(cellY, float4),
                 inZ = z - __builtin_convertvector(cellZ, float4);
    auto along = [&](int first) {
        Bytes4<T> a, b;
        std::memcpy(&a, corner[first], 4);
        std::memcpy(&b, corner[first + 1], 4);
        const float4 from = __builtin_convertvector(a, float4);
        return from + (__builtin_convertvector(b, float4) - from) * inX;
    };
    // Corners 0 to 3 are the lower layer, 4 to 7 the upper; each is blended along x, then z, and
    // the two along y at last.
    float4 low = along(0), high = along(4);
    low += (along(2) - low) * inZ;
    high += (along(6) - high) * inZ;
    return low + (high - low) * inY;
}
} // namespace

TerrainSurface::TerrainSurface(const TerrainField& field) : field(field), chunks(field.chunks()) {
    chunkMeshes.resize(size_t(chunks.x) * chunks.y * chunks.z);
    outdated.resize(chunkMeshes.size());
    // 97 nodes along x make 49 points, and 51 with the rim.
    skySize = (field.nodes() + 1) / 2 + ivec3(2, 0, 2);
    sky.assign(size_t(skySize.x) * skySize.y * skySize.z, 0);
    // The top layer is the source of all light; castLight starts below it and never writes it.
    std::fill(sky.end() - skySize.x * skySize.z, sky.end(), 255);
    ChunkSet all;
    for (int y = 0; y < chunks.y; y++)
        for (int z = 0; z < chunks.z; z++)
            for (int x = 0; x < chunks.x; x++) all.push_back({x, y, z});
    update(all, field.bounds());
    std::fill(outdated.begin(), outdated.end(), 0);
}

void TerrainSurface::update(const ChunkSet& dirty, const Bounds& edited) {
    if (dirty.empty()) return;
    // Has to precede the loop, because lighting a mesh reads the sky grid.
    castLight(edited);
    for (ivec3 chunk : dirty) {
        ChunkMesh& mesh = chunkMeshes[chunkIndex(chunk)];
        meshChunk(field, chunk, mesh);
        light(mesh);
        // Lit just now, so a flag that castLight set is settled. Flags of chunks outside the list
        // stay for spreadLight.
        outdated[chunkIndex(chunk)] = 0;
        remeshCount++;
    }
}

void TerrainSurface::spreadLight() {
    int left = 4; // chunks in one frame
    for (size_t i = 0; i < outdated.size() && left > 0; i++) {
        if (!outdated[i]) continue;
        outdated[i] = 0;
        // A chunk without triangles costs nothing and doesn't count towards the four.
        if (chunkMeshes[i].indices.empty()) continue;
        light(chunkMeshes[i]);
        // Only the light is new, so meshChunk hasn't raised the version here.
        chunkMeshes[i].version++;
        left--;
    }
}

// What passes the points of a row, of the light above them. The rim repeats the outermost points.
static void letPass(const uint8_t* above, const int8_t* distances, int width, uint16_t* passed) {
    for (int x = 1; x < width - 1; x++) {
        int16_t pair; // of nodes, of which the first counts
        // Point 1 is node 0, as point 0 is the rim. With 97 nodes the last pair is 96 and 97, one
        // past the patch but still within the row's 128.
        std::memcpy(&pair, distances + x * 2 - 2, 2);
        // Nothing passes from 32/127 m deep in the ground, 96 of 256 at the surface, all from
        // 54/127 m in the air. The product is at most 255 * 256 = 65280, which still fits 16 bits.
        const uint16_t light = uint16_t(above[x] * passing(int8_t(pair)));
        passed[x] = light >> 8;
    }
    passed[0] = passed[1], passed[width - 1] = passed[width - 2];
}

// Lets the sky's light fall layer by layer: each point gets what passes the nine points above it. Goes on below the
// edited box as long as anything changes, in the rows that can.
void TerrainSurface::castLight(const Bounds& edited) {
    const int width = skySize.x, depth = skySize.z;
    const size_t layer = size_t(width) * depth;
    std::vector<uint16_t> passed(layer), sum(width);
    std::vector<uint8_t> fresh(width);
    const vec3 low = (edited.min - field.origin()) / skySpacing, high = (edited.max - field.origin()) / skySpacing;
    const int top = int(std::clamp(high.y, 0.0f, float(skySize.y - 2)));
    const int editedFirst = int(std::clamp(low.z, 0.0f, float(depth - 1)));
    // Grid rows lie one further than metres because of the rim, and the blur reaches one more. An
    // edit from 10 to 14 m covers rows 10 to 17.
    const int editedLast = int(std::clamp(high.z + 3, 0.0f, float(depth - 1)));
    int firstChanged = depth, lastChanged = -1; // rows of the layer above
    for (int y = top; y >= 0; y--) {
        // Light spreads one row to each side per layer. If nothing changed above, first is depth -
        // 1 and last is 0, which ends the fall once below the box.
        int first = firstChanged - 1, last = lastChanged + 1;
        // Within the box the ground itself may have changed, so its rows are done even if the
        // light above is the same.
        if (float(y + 2) > low.y) first = std::min(first, editedFirst), last = std::max(last, editedLast);
        if (first > last) break;
        first = std::max(first, 0), last = std::min(last, depth - 1);
        firstChanged = depth, lastChanged = -1;

        const uint8_t* above = &sky[(y + 1) * layer];
        // One row more on both sides, since the blur below reads the neighbours.
        for (int z = std::max(first - 1, 0); z <= std::min(last + 1, depth - 1); z++) {
            const int node = std::clamp((z - 1) * 2, 0, field.nodes().z - 1);
            const int8_t* distances = field.distances() + field.index(0, (y + 1) * 2, node);
            letPass(above + z * width, distances, width, &passed[size_t(z) * width]);
        }
        for (int z = first; z <= last; z++) {
            const uint16_t* now = &passed[size_t(z) * width];
            const uint16_t *before = z ? now - width : now, *after = z < depth - 1 ? now + width : now;
            for (int x = 0; x < width; x++) sum[x] = uint16_t(before[x] + 2 * now[x] + after[x]);
            // Weights 1, 2, 1 both ways add up to 16, and the 8 rounds. Full light stays full: (16
            // * 255 + 8) >> 4 is 255.
            for (int x = 1; x < width - 1; x++) fresh[x] = uint8_t((sum[x - 1] + 2 * sum[x] + sum[x + 1] + 8) >> 4);
            fresh[0] = fresh[1], fresh[width - 1] = fresh[width - 2];
            uint8_t* out = &sky[y * layer + size_t(z) * width];
            if (std::memcmp(out, fresh.data(), width) == 0) continue;
            firstChanged = std::min(firstChanged, z), lastChanged = z;
            for (int x = 0; x < width; x++) {
                // A step of 1 is stored and falls on, but isn't worth lighting a chunk again.
                if (std::abs(out[x] - fresh[x]) < 2) continue;
                ivec3 chunk = ivec3(std::max(x - 1, 0), y, std::max(z - 1, 0)) / skyPerChunk;
                // The last point may lie on the far edge: x = 49 gives 48 / 16 = 3, which counts
                // as chunk 2 of 0 to 2.
                outdated[chunkIndex(glm::min(chunk, chunks - 1))] = 1;
            }
            std::memcpy(out, fresh.data(), width);
        }
    }
}

float TerrainSurface::skyAt(vec3 point) const {
    const vec3 at = (point - field.origin()) / skySpacing + vec3(1, 0, 1);
    // Above the grid all is open sky; written this way round, a height that is no number ends here
    // too.
    if (!(at.y < float(skySize.y - 1))) return 1;
    return sample(sky.data(), skySize, size_t(skySize.x), {at.x, at.y, at.z}).x / 255;
}

void TerrainSurface::light(ChunkMesh& mesh) const {
    constexpr float probe = 0.8f; // metres from the surface, where creases are felt
    const vec3 origin = field.origin();
    const size_t count = mesh.vertices.size();
    // Six vertices take two rounds: 0 to 3, then 4, 5, 5, 5.
    for (size_t i = 0; i < count; i += 4) {
        // Positions in metres from the field's corner, and normals; the last ones may count twice.
        TerrainVertex* four[4];
        Points place, normal;
        for (size_t k = 0; k < 4; k++) {
            four[k] = &mesh.vertices[std::min(i + k, count - 1)];
            place.x[k] = four[k]->position.x, place.y[k] = four[k]->position.y, place.z[k] = four[k]->position.z;
            normal.x[k] = four[k]->normal[0], normal.y[k] = four[k]->normal[1], normal.z[k] = four[k]->normal[2];
        }
        auto above = [&](float height, float spacing, float rim) {
            // Turns a normal of length 127 into `height` metres, counted in grid steps: 0.8 m is
            // 1.6 nodes of the field.
            const float n = height / 127 / spacing, p = 1 / spacing;
            return Points{(place.x - origin.x) * p + normal.x * n + rim, (place.y - origin.y) * p + normal.y * n,
                          (place.z - origin.z) * p + normal.z * n + rim};
        };
        // Over open, flat ground the probe is 0.8 m from any surface and gives 255. In a crease
        // another wall is nearer: 0.4 m gives about 128.
        const float4 open =
            sample(field.distances(), field.nodes(), TerrainField::rowLength, above(probe, TerrainField::spacing, 0)) *
            (255 / (probe * TerrainField::fullValue));
        const float4 seen = sample(sky.data(), skySize, size_t(skySize.x), above(0.5f, skySpacing, 1));
        // Far from all ground the distance of 127 would give 318, too much for a byte, hence the
        // limit. The sky needs none, being a blend of bytes.
        const int4 occlusion = __builtin_convertvector(clampTo(open, 255) + 0.5f, int4);
        const int4 light = __builtin_convertvector(seen + 0.5f, int4);
        for (int k = 0; k < 4; k++) {
            four[k]->occlusion = uint8_t(occlusion[k]);
            four[k]->sky = uint8_t(light[k]);
        }
    }
}
