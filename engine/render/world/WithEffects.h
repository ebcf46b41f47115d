// A component that puts something together anew for each picture, as long as it is switched on.
#pragma once
#include "engine/render/world/passes/WorldRenderer.h"
#include "engine/scene/Component.h"

template<class Base> class WithEffects : public Base, public EffectSource {
protected:
    void onEnable() override { worldRenderer().sources.push_back(this); }
    void onDisable() override { std::erase(worldRenderer().sources, this); }

private:
    int effectLayer() const final { return this->object().layer(); }
};
