#include "game/hub/scenes/SceneCare.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/scene/World.h"

DESCRIBE(SceneLightDirection) { FIELDS(sceneName, customLightDirection) }
DESCRIBE(MaterialsLightDirectionReset) {
    FIELDS(targetShader1, targetShader2, materials, delayBeforeFindingMaterials, defaultLightDirection,
           sceneLightDirections)
}
DESCRIBE(RendererValidator) { OPERATIONS(Validate) }
DESCRIBE(UIHidden) {}

static const char* const property = "_LightDirection";

void MaterialsLightDirectionReset::onFirstFrame() {
    Scenes::activeChanged.add(this, [this](const SceneInfo&, const SceneInfo& current) {
        ResetMaterialsToDefault();
        ApplyLightDirectionToMaterials(current.name);
    });
    callAfter(delayBeforeFindingMaterials,
              &MaterialsLightDirectionReset::FindMaterialsUsingShadersAndSetLightDirection);
}

void MaterialsLightDirectionReset::FindMaterialsUsingShadersAndSetLightDirection() {
    if (targetShader1.empty() && targetShader2.empty()) return logWarning("Neither target shader is assigned.");
    materials.clear();
    for (const Ref<Renderer>& renderer : World::findAll<Renderer>()) {
        Ref<Material> material = renderer->sharedMaterial();
        if (!material || material->shader().empty() || std::ranges::find(materials, material) != materials.end())
            continue;
        if (material->shader() != targetShader1 && material->shader() != targetShader2) continue;
        materials.push_back(material);
        logInfo(format("Found material: {} using shader: {}", material->name(), material->shader()));
    }
    ApplyLightDirectionToMaterials(Scenes::active().name);
}

void MaterialsLightDirectionReset::ApplyLightDirectionToMaterials(const std::string& sceneName) {
    for (const SceneLightDirection& own : sceneLightDirections)
        if (own.sceneName == sceneName) return SetLightDirection(own.customLightDirection);
    ResetMaterialsToDefault();
}
void MaterialsLightDirectionReset::ResetMaterialsToDefault() { SetLightDirection(defaultLightDirection); }
void MaterialsLightDirectionReset::SetLightDirection(vec4 direction) {
    for (const Ref<Material>& material : materials)
        if (material && material->has(property)) material->setVector(property, direction);
}

void RendererValidator::Validate() {
    for (const Ref<ModelRenderer>& renderer : object().getAllBelow<ModelRenderer>(true))
        if (renderer && renderer->model().empty()) World::destroyNow(&renderer->object());
}
