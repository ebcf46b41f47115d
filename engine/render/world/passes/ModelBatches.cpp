/*
 * Groups records by mesh and level, joins the groups in one buffer and draws each as a run of
 * instances. draw empties the groups as it goes, so what was added for one shader must be drawn
 * before records for another are added.
 */
#include "engine/render/world/passes/ModelBatches.h"

#include "engine/render/gpu/Draw.h"
#include "engine/render/gpu/Shader.h"

void ModelBatches::add(const DrawnModel& one, RenderMesh::LevelName name, float left) {
    // Were there three levels, mesh 2 at level 1 would land at 2 * 3 + 1 = 7.
    const size_t index = size_t(one.mesh->number) * RenderMesh::levelCount + name;
    if (index >= batches.size()) batches.resize(index + RenderMesh::levelCount);
    Batch& batch = batches[index];
    if (batch.records.empty()) {
        filled.push_back(index);
        batch.level = &one.mesh->uploaded(name);
    }
    batch.records.push_back(one.recordFor(*batch.level, left));
}

void ModelBatches::draw(const Shader& shader) {
    records.clear();
    for (size_t index : filled)
        records.insert(records.end(), batches[index].records.begin(), batches[index].records.end());
    upload(records);
    size_t first = 0;
    // Must walk `filled` in the same order as the joining above, since `first` counts on it: after
    // groups of 5 and 3 records, the third starts at 8.
    for (size_t index : filled) {
        Batch& batch = batches[index];
        pointAt(*batch.level, first);
        shader.set("stray", batch.level->stray());
        drawIndexed(batch.level->opaque, 0, int(batch.records.size()));
        first += batch.records.size();
        batch.records.clear();
    }
    filled.clear();
}

void ModelBatches::upload(std::span<const DrawnModel::Record> all) {
    if (!instances) instances = Buffer(Buffer::Vertices);
    instances.upload(all.data(), all.size_bytes());
}

void ModelBatches::pointAt(const RenderMesh::Level& level, size_t first) const {
    using enum VertexArray::Type;
    constexpr size_t size = sizeof(DrawnModel::Record);
    level.array.bind();
    // Locations and offsets follow the layout of DrawnModel::Record and must change with it.
    level.array.attributes(instances, size,
                           {{.location = 6, .count = 2, .type = Int, .whole = true},
                            {.location = 7, .count = 4, .offset = 8},
                            {.location = 8, .count = 4, .type = Byte, .offset = 24},
                            {.location = 9, .count = 4, .type = Byte, .offset = 28}},
                           true, first * size);
}
