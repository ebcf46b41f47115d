/*
 * Small components that tend a scene's objects. MaterialsLightDirectionReset collects the
 * materials of two shaders after a delay and writes a light direction to them, chosen by scene
 * name, again whenever the active scene changes. The others work on the objects below their own:
 * OptimizeStaticBatching marks them static once, and RendererValidator removes those whose
 * renderer has no model.
 */
#include "game/hub/scenes/SceneCare.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/scene/World.h"
#include "game/core/extensions/ExtensionsSceneObject.h"

DESCRIBE(SceneLightDirection) { FIELDS(sceneName, customLightDirection) }
DESCRIBE(MaterialsLightDirectionReset) {
    FIELDS(targetShader1, targetShader2, materials, delayBeforeFindingMaterials, defaultLightDirection,
           sceneLightDirections)
    OPERATIONS(FindMaterialsUsingShadersAndSetLightDirection, ApplyLightDirectionToMaterials, ResetMaterialsToDefault)
}
DESCRIBE(OptimizeStaticBatching) { FIELDS(_isCulling) }
DESCRIBE(RendererValidator) { OPERATIONS(Validate) }
DESCRIBE(UIHidden) {}

static const char* const property = "_LightDirection";

// Until the delayed search has run, materials holds only what its field was given. A scene change
// before that loses nothing, because the search ends by applying the direction of the scene active
// then.
void MaterialsLightDirectionReset::onFirstFrame() {
    Scenes::activeChanged.add(this, [this](const SceneInfo&, const SceneInfo& current) {
        ResetMaterialsToDefault();
        ApplyLightDirectionToMaterials(current.name);
    });
    callAfter(delayBeforeFindingMaterials,
              &MaterialsLightDirectionReset::FindMaterialsUsingShadersAndSetLightDirection);
}

// With neither shader named it returns before clearing, so the earlier list stays in use.
void MaterialsLightDirectionReset::FindMaterialsUsingShadersAndSetLightDirection() {
    if (targetShader1.empty() && targetShader2.empty()) return logWarning("Neither target shader is assigned.");
    materials.clear();
    for (const Ref<Renderer>& renderer : World::findAll<Renderer>()) {
        Ref<Material> material = renderer->sharedMaterial();
        // Several renderers can share a material, which is listed once. Skipping empty shader
        // names also matters for the next test: a target left empty would otherwise match them.
        if (!material || material->shader().empty() || std::ranges::find(materials, material) != materials.end())
            continue;
        if (material->shader() != targetShader1 && material->shader() != targetShader2) continue;
        materials.push_back(material);
        logInfo(format("Found material: {} using shader: {}", material->name(), material->shader()));
    }
    ApplyLightDirectionToMaterials(Scenes::active().name);
}

// The name must match exactly, and the first matching entry wins; a scene without an entry gets
// the default. It changes only materials that are already listed.
void MaterialsLightDirectionReset::ApplyLightDirectionToMaterials(const std::string& sceneName) {
    auto own = std::ranges::find(sceneLightDirections, sceneName, &SceneLightDirection::sceneName);
    bool isOwn = own != sceneLightDirections.end();
    vec4 direction = isOwn ? own->customLightDirection : defaultLightDirection;
    std::string text = format("({}, {}, {}, {})", direction.x, direction.y, direction.z, direction.w);
    logInfo(format(isOwn ? "Applying the scene's own _LightDirection for scene {0}: {1}"
                         : "Applying the default _LightDirection for scene {0}: {1}",
                   sceneName, text));
    for (const std::string& material : SetLightDirection(direction))
        logInfo(format("Set _LightDirection: {0} on material: {1}", text, material));
}
// Writes defaultLightDirection, not the value a material had before the first change, as that
// isn't kept.
void MaterialsLightDirectionReset::ResetMaterialsToDefault() {
    for (const std::string& material : SetLightDirection(defaultLightDirection))
        logInfo("Restored the default _LightDirection on material: " + material);
}
// Passes over materials that are gone or lack the property, and returns the names of those it
// wrote, for the callers' logs.
std::vector<std::string> MaterialsLightDirectionReset::SetLightDirection(vec4 direction) {
    std::vector<std::string> names;
    for (const Ref<Material>& material : materials) {
        if (!material || !material->has(property)) continue;
        material->setVector(property, direction);
        names.push_back(material->name());
    }
    return names;
}

void OptimizeStaticBatching::CheckCulling() {
    // The exchange sets the flag and gives its old value, so a second call, or a flag already set
    // in the described field, ends here.
    if (std::exchange(_isCulling, true)) return;
    ExtensionsTransform::RecursiveAction(&object(), [](Ref<SceneObject> each) { each->setStatic(true); });
    setEnabled(false);
}

// The whole object goes, not just its renderer. The list is made before anything is destroyed, and
// an entry that is empty by its turn is passed over.
void RendererValidator::Validate() {
    for (const Ref<ModelRenderer>& renderer : object().getAllBelow<ModelRenderer>(true))
        if (renderer && renderer->model().empty()) World::destroyNow(&renderer->object());
}
