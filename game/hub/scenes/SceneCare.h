// Components that look after the objects of their scene.
// Given, and not called by the game yet
#pragma once
#include "engine/render/world/Material.h"
#include "engine/scene/Scenes.h"
#include "game/core/components/CachedComponent.h"

struct SceneLightDirection {
    RECORD(SceneLightDirection)
    std::string sceneName;
    vec4 customLightDirection{0};
};

// Gives the materials of one or two shaders the light direction that suits their scene.
class MaterialsLightDirectionReset : public Component {
    COMPONENT(MaterialsLightDirectionReset, Component)
public:
    void FindMaterialsUsingShadersAndSetLightDirection();
    void ApplyLightDirectionToMaterials(const std::string& sceneName);
    void ResetMaterialsToDefault();

private:
    void onFirstFrame() override;
    void onQuit() override { ResetMaterialsToDefault(); }
    std::vector<std::string> SetLightDirection(vec4 direction); // the names of those that have one

    std::string targetShader1, targetShader2;
    std::vector<Ref<Material>> materials; // found once, some time after the start
    float delayBeforeFindingMaterials = 0.5f;
    vec4 defaultLightDirection{90, 270, -270, 0};
    std::vector<SceneLightDirection> sceneLightDirections; // the first of a name counts
};

// Marks its object, and all below it, as never moving.
class OptimizeStaticBatching : public Component {
    COMPONENT(OptimizeStaticBatching, Component)
    void onCreate() override { CheckCulling(); }
    void CheckCulling();
    bool _isCulling = false; // it has done so
};

class RendererValidator : public Component {
    COMPONENT(RendererValidator, Component)
public:
    void Validate(); // takes away what has no model to show
};

// Marks what the developers' switch hides.
class UIHidden : public CachedComponent {
    COMPONENT(UIHidden, CachedComponent)
};
