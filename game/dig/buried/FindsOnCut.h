// What lies not far before or behind the cut earth is shown upon it, so that all that one sees can be touched. What
// lies farther gleams through. Beside the UndergroundItemSpawner.
#pragma once
#include "engine/render/world/passes/WorldRenderer.h"
#include "game/dig/buried/UndergroundItemSpawner.h"

class EarthCut;

class FindsOnCut : public Component, public EffectSource {
    COMPONENT(FindsOnCut, Component)
    void onEnable() override { worldRenderer().sources.push_back(this); }
    void onDisable() override { std::erase(worldRenderer().sources, this); }
    void onAfterFrame() override;
    bool HasRoom(const EarthCut& earth, vec3 place) const;
    int effectLayer() const override { return object().layer(); }
    void drawEffects(const View& view) override;

    Ref<SceneObject> _finder;
    std::vector<vec3> shown, gleaming; // on the cut, in this frame
};
