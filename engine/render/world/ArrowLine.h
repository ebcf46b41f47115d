// Arrows that run along a line from one object to another and show the way.
#pragma once
#include "engine/render/world/passes/WorldRenderer.h"
#include "engine/scene/Component.h"

class ArrowLine : public Component, public EffectSource {
    COMPONENT(ArrowLine, Component)
public:
    // Nothing is drawn while there is no goal.
    void connect(Ref<SceneObject> from, Ref<SceneObject> to) { _from = from, _to = to; }

private:
    void onEnable() override;
    void onDisable() override;
    int effectLayer() const override { return object().layer(); }
    void drawEffects(const View& view) override;

    Ref<SceneObject> _from, _to;
    float _width = 0.6f; // metres
    Color _color;
};
