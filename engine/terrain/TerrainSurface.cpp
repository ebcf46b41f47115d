#include "engine/terrain/TerrainSurface.h"

#include <algorithm>
#include <cmath>
#include <cstring>

namespace {
constexpr float skySpacing = TerrainField::spacing * 2;
constexpr int skyPerChunk = TerrainField::chunkSize / 2;

// How much light passes a point whose surface is `distance` away, of 256.
int passing(int8_t distance) { return std::clamp((distance + 32) * 3, 0, 256); }

struct GridPlace { // a cell of a grid and where in it
    ivec3 cell;
    vec3 in;
    GridPlace(vec3 point, ivec3 size) {
        point = glm::clamp(point, vec3(0), vec3(size) - 1.001f);
        cell = point;
        in = point - vec3(cell);
    }
};

typedef float float4 __attribute__((ext_vector_type(4)));

// Blends the eight values round a place; `layer` and `row` are the steps in memory along y and z.
template<class T> float blend(const T* v, size_t layer, size_t row, vec3 in) {
    const T* high = v + layer;
    float4 near{float(v[0]), float(v[row]), float(high[0]), float(high[row])};
    float4 far{float(v[1]), float(v[row + 1]), float(high[1]), float(high[row + 1])};
    near += (far - near) * in.x;
    float below = near.x + (near.y - near.x) * in.z, above = near.z + (near.w - near.z) * in.z;
    return below + (above - below) * in.y;
}
} // namespace

TerrainSurface::TerrainSurface(const TerrainField& field) : field(field), chunks(field.chunks()) {
    chunkMeshes.resize(size_t(chunks.x) * chunks.y * chunks.z);
    outdated.resize(chunkMeshes.size());
    skySize = (field.nodes() + 1) / 2 + ivec3(2, 0, 2);
    sky.assign(size_t(skySize.x) * skySize.y * skySize.z, 0);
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
    castLight(edited);
    for (ivec3 chunk : dirty) {
        ChunkMesh& mesh = chunkMeshes[chunkIndex(chunk)];
        meshChunk(field, chunk, mesh);
        light(mesh);
        outdated[chunkIndex(chunk)] = 0;
        remeshCount++;
    }
}

void TerrainSurface::spreadLight(int count) {
    for (size_t i = 0; i < outdated.size() && count > 0; i++) {
        if (!outdated[i]) continue;
        outdated[i] = 0;
        if (chunkMeshes[i].indices.empty()) continue;
        light(chunkMeshes[i]);
        chunkMeshes[i].version++;
        count--;
    }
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
    const int editedLast = int(std::clamp(high.z + 3, 0.0f, float(depth - 1)));
    int firstChanged = depth, lastChanged = -1; // rows of the layer above
    for (int y = top; y >= 0; y--) {
        int first = firstChanged - 1, last = lastChanged + 1;
        if (y >= int(low.y) - 1) first = std::min(first, editedFirst), last = std::max(last, editedLast);
        if (first > last) break;
        first = std::max(first, 0), last = std::min(last, depth - 1);
        firstChanged = depth, lastChanged = -1;

        const uint8_t* above = &sky[(y + 1) * layer];
        for (int z = std::max(first - 1, 0); z <= std::min(last + 1, depth - 1); z++) {
            // The rim repeats the outermost points.
            const int node = std::clamp((z - 1) * 2, 0, field.nodes().z - 1);
            const int8_t* distances = field.distances() + field.index(0, (y + 1) * 2, node);
            uint16_t* row = &passed[size_t(z) * width];
            for (int x = 1; x < width - 1; x++)
                row[x] = uint16_t(above[z * width + x] * passing(distances[x * 2 - 2]) >> 8);
            row[0] = row[1], row[width - 1] = row[width - 2];
        }
        for (int z = first; z <= last; z++) {
            const uint16_t* now = &passed[size_t(z) * width];
            const uint16_t *before = z ? now - width : now, *after = z < depth - 1 ? now + width : now;
            for (int x = 0; x < width; x++) sum[x] = uint16_t(before[x] + 2 * now[x] + after[x]);
            for (int x = 1; x < width - 1; x++) fresh[x] = uint8_t((sum[x - 1] + 2 * sum[x] + sum[x + 1] + 8) >> 4);
            fresh[0] = fresh[1], fresh[width - 1] = fresh[width - 2];
            uint8_t* out = &sky[y * layer + size_t(z) * width];
            if (std::memcmp(out, fresh.data(), width) == 0) continue;
            firstChanged = std::min(firstChanged, z), lastChanged = z;
            for (int x = 0; x < width; x++) {
                if (std::abs(out[x] - fresh[x]) < 2) continue;
                ivec3 chunk = ivec3(std::max(x - 1, 0), y, std::max(z - 1, 0)) / skyPerChunk;
                outdated[chunkIndex(glm::min(chunk, chunks - 1))] = 1;
            }
            std::memcpy(out, fresh.data(), width);
        }
    }
}

float TerrainSurface::skyAt(vec3 point) const {
    vec3 at = (point - field.origin()) / skySpacing + vec3(1, 0, 1);
    if (!(at.y < skySize.y - 1)) return 1;
    GridPlace place(at, skySize);
    const size_t row = skySize.x, layer = row * skySize.z;
    return blend(&sky[place.cell.y * layer + place.cell.z * row + place.cell.x], layer, row, place.in) / 255;
}

void TerrainSurface::light(ChunkMesh& mesh) const {
    constexpr float probe = 0.8f; // metres from the surface, where creases are felt
    const size_t row = TerrainField::rowLength, layer = row * field.nodes().z;
    for (TerrainVertex& v : mesh.vertices) {
        vec3 normal = vec3(v.normal[0], v.normal[1], v.normal[2]) / 127.0f;
        GridPlace place((v.position + normal * probe - field.origin()) / TerrainField::spacing, field.nodes());
        const int8_t* distances = field.distances() + field.index(place.cell.x, place.cell.y, place.cell.z);
        float open = blend(distances, layer, row, place.in) / (probe * TerrainField::fullValue);
        v.occlusion = uint8_t(glm::clamp(open, 0.0f, 1.0f) * 255 + 0.5f);
        v.sky = uint8_t(skyAt(v.position + normal * 0.5f) * 255 + 0.5f);
    }
}
