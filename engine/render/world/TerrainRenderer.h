// Shows the ground that can be dug, and the lawn round it.
#pragma once
#include "engine/render/world/Landscape.h"
#include "engine/render/world/Renderer.h"
#include "engine/render/world/passes/Ground.h"

class TerrainSurface;

class TerrainRenderer : public Renderer {
    COMPONENT(TerrainRenderer, Renderer)
public:
    // Follows this surface; the caller keeps it alive and says when it ends, with null.
    void setSurface(const TerrainField* field, const TerrainSurface* surface);
    Bounds bounds() const override { return patch.bounds(); }

    // How much of the sky is seen from a place: 1 in the open, 0 deep below the ground.
    static float skyAt(vec3 place);

private:
    void onEnable() override;
    void onDisable() override;
    friend struct TerrainStage;

    GroundPatch patch;
    const TerrainSurface* surface = nullptr;
};
