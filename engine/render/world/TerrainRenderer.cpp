#include "engine/render/world/TerrainRenderer.h"

#include "engine/render/world/passes/WorldRenderer.h"
#include "engine/scene/Frame.h"
#include "engine/terrain/TerrainSurface.h"

DESCRIBE(TerrainRenderer) {}

namespace {
TerrainRenderer* present = nullptr; // a scene has one at most
}

struct TerrainStage {
    static void prepare() {
        if (!present || !present->surface) return;
        present->patch.layer = uint8_t(present->object().layer());
        present->patch.update(present->surface->meshes());
    }
    static float skyAt(vec3 place) { return present && present->surface ? present->surface->skyAt(place) : 1; }
};

static const Frame::Part preparation(Phase::Draw, TerrainStage::prepare, -20);

float TerrainRenderer::skyAt(vec3 place) { return TerrainStage::skyAt(place); }

void TerrainRenderer::onEnable() {
    present = this;
    worldRenderer().grounds.push_back(&patch);
}

void TerrainRenderer::onDisable() {
    if (present == this) present = nullptr;
    std::erase(worldRenderer().grounds, &patch);
}

void TerrainRenderer::setSurface(const TerrainField* field, const TerrainSurface* newSurface) {
    surface = newSurface;
    patch = field ? GroundPatch(*field) : GroundPatch();
}
