/*
 * Builds a chunk's surface net in a workspace that each thread keeps, then copies it into the mesh
 * with occlusion and sky at 255 until the light is worked out.
 */
#include "engine/terrain/TerrainMesh.h"

#include "engine/terrain/SurfaceNet.h"
#include "engine/terrain/TerrainField.h"

void meshChunk(const TerrainField& field, ivec3 chunk, ChunkMesh& out) {
    static thread_local SurfaceNet net;
    const ivec3 first = chunk * TerrainField::chunkSize, last = first + TerrainField::chunkSize - 1;
    net.build(field, {first, last, last}, true);
    // Room to grow: most chunks get more surface with every dig.
    if (out.vertices.capacity() < net.points.size) {
        // Emptied first, so that reserve has no old vertices to carry over.
        out.vertices = {};
        out.vertices.reserve(net.points.size * 3 / 2);
    }
    if (out.indices.capacity() < net.indices.size) {
        out.indices = {};
        out.indices.reserve(net.indices.size * 3 / 2);
    }
    out.vertices.resize(net.points.size);
    for (size_t i = 0; i < net.points.size; i++) {
        const NetPoint& p = net.points.data[i];
        TerrainVertex& v = out.vertices[i];
        v = {{p.x, p.y, p.z}, {p.normal[0], p.normal[1], p.normal[2]}, 255, 255, {}};
        // Each byte counts the nodes of one ground, and the shift drops ground 0. With at most 8
        // in a byte, times 31 never carries into the next: 3 nodes become 93.
        const uint64_t shares = (p.kinds >> 8) * 31; // eight nodes make 248
        std::memcpy(v.shares, &shares, sizeof v.shares);
    }
    out.indices.assign(net.indices.data.get(), net.indices.data.get() + net.indices.size);
    out.bounds = {};
    if (!out.indices.empty()) {
        // Reaches one cell back before the chunk, 33 cells in all: chunk 0 spans -0.5 m to 16 m
        // from the corner.
        vec3 low = field.origin() + vec3(first - 1) * TerrainField::spacing;
        out.bounds = {low, low + float(TerrainField::chunkSize + 1) * TerrainField::spacing};
    }
    out.version++;
}
