// The ground's surface as meshes to draw, one a chunk.
#pragma once
#include <cstdint>
#include <vector>

#include "engine/base/Maths.h"

class TerrainField;

struct TerrainVertex {
    vec3 position;     // in the world
    int8_t normal[3];  // -127..127
    uint8_t occlusion; // 0 in the tightest crease, 255 in the open
    uint8_t sky;       // how much of the sky is seen: 0..255
    uint8_t shares[6]; // of the grounds 1 to 6 in the nodes around, each 0..248 of 248; the rest is ground 0
};
static_assert(sizeof(TerrainVertex) == 24);

struct ChunkMesh {
    std::vector<TerrainVertex> vertices;
    std::vector<uint16_t> indices; // triangles; cross(b - a, c - a) points into the air
    Bounds bounds;
    uint32_t version = 0; // grows whenever the vertices or triangles have changed
};

// Makes a chunk's surface anew: everything but the light, which TerrainSurface adds.
void meshChunk(const TerrainField& field, ivec3 chunk, ChunkMesh& out);
