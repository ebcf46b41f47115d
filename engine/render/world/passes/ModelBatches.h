// Draws many models at once: one instanced draw for each level of each mesh.
#pragma once
#include <span>

#include "engine/render/world/passes/DrawnModel.h"

class Shader;

class ModelBatches {
public:
    void add(const DrawnModel& one, RenderMesh::LevelName level) { add(one, level, one.left); }
    void add(const DrawnModel& one, RenderMesh::LevelName level, float left); // so much of it
    bool isEmpty() const { return filled.empty(); }
    void draw(const Shader& shader); // all that were added, as far as they are opaque

    // For who draws them himself, in his own order: which comes first in the next draw.
    void upload(std::span<const DrawnModel::Record> records);
    void pointAt(const RenderMesh::Level& level, size_t first) const;

private:
    struct Batch {
        const RenderMesh::Level* level;
        std::vector<DrawnModel::Record> records;
    };
    std::vector<Batch> batches; // by the numbers of mesh and level
    std::vector<size_t> filled;
    std::vector<DrawnModel::Record> records;
    Buffer instances;
};
