// Materials that several minigames share.
#pragma once
#include "engine/render/world/Material.h"
#include "game/core/components/AssetSingleton.h"

class FactoryConfig : public AssetSingleton<FactoryConfig> {
    ASSET(FactoryConfig, Asset)
public:
    // Given, and not called by the game yet
    static Ref<Material> MatGrayScale() { return all()._matGrayScale; } // for what can't be used
    static Ref<Material> MatSkyboxFallback() { return all()._matSkyboxFallback; }
    static Ref<Material> MatSkyboxBlend() { return all()._matSkyboxBlend; }

private:
    static FactoryConfig& all() { return only<FactoryConfig>(); }

    Ref<Material> _matGrayScale, _matSkyboxFallback, _matSkyboxBlend;
};
