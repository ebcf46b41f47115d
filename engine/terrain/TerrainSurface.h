// The whole surface of a field, kept up to date after each edit, with the light that falls on it.
#pragma once
#include <cstdint>
#include <vector>

#include "engine/terrain/TerrainField.h"
#include "engine/terrain/TerrainMesh.h"

class TerrainSurface {
public:
    explicit TerrainSurface(const TerrainField& field);

    // Makes the surface of these chunks anew, right away.
    void update(const ChunkSet& dirty);
    // Light reaches the chunks below an edit a little later, a few each frame.
    void spreadLight(int chunks = 4);

    // One mesh a chunk, many of them empty. A mesh whose version hasn't changed is the same as before.
    const std::vector<ChunkMesh>& meshes() const { return chunkMeshes; }
    // 0 where no light comes from above, 1 under the open sky.
    float skyAt(vec3 point) const;
    int remeshed() const { return remeshCount; } // chunks made anew since the start

private:
    const TerrainField& field;
    std::vector<ChunkMesh> chunkMeshes;
    std::vector<uint8_t> sky;      // seen sky at points a metre apart
    std::vector<uint8_t> darkened; // by chunk: its light is out of date
    int remeshCount = 0;
};
