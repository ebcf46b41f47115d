// The whole surface of a field, kept up to date after each edit, with the light that falls on it.
#pragma once
#include <cstdint>
#include <vector>

#include "engine/terrain/TerrainField.h"
#include "engine/terrain/TerrainMesh.h"

class TerrainSurface {
public:
    // Makes every chunk; the field must outlive the surface.
    explicit TerrainSurface(const TerrainField& field);

    // Makes the surface of these chunks anew, right away; `edited` holds all that has changed in the field.
    void update(const ChunkSet& dirty, const Bounds& edited);
    // An edit also changes the light in the chunks below it: brings some of them up to date. For each frame.
    void spreadLight();

    // One mesh a chunk, many of them empty. A mesh whose version hasn't changed is the same as before.
    const std::vector<ChunkMesh>& meshes() const { return chunkMeshes; }
    // How much of the sky is seen from a point: 1 in the open, 0 deep down.
    float skyAt(vec3 point) const;
    int remeshed() const { return remeshCount; } // chunks made anew since the start

private:
    void castLight(const Bounds& edited);
    void light(ChunkMesh& mesh) const;
    int chunkIndex(ivec3 chunk) const { return (chunk.y * chunks.z + chunk.z) * chunks.x + chunk.x; }

    const TerrainField& field;
    ivec3 chunks;
    std::vector<ChunkMesh> chunkMeshes;
    std::vector<uint8_t> outdated; // by chunk: the light has changed since it was lit
    // Seen sky at every second node each way, with a rim of one round each layer.
    std::vector<uint8_t> sky;
    ivec3 skySize;
    int remeshCount = 0;
};
