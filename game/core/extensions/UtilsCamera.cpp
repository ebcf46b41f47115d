/*
 * Switches layers off and on in the main camera's mask. Numbers and names are turned into a mask
 * first, and every form ends in the CullLayers or RestoreLayers that takes one. The camera is
 * looked up at each call, so the change goes to whichever is the main one then.
 */
#include "game/core/extensions/UtilsCamera.h"

#include "engine/render/world/Camera.h"

// Layers 1 and 3 give 2 | 8 = 10. Numbers outside 0 to 31 are skipped, as a shift that far is
// undefined for 32 bits.
static LayerMask maskOf(std::initializer_list<int> layers) {
    LayerMask mask;
    for (int layer : layers)
        if (layer >= 0 && layer < 32) mask.bits |= 1u << layer;
    return mask;
}

void UtilsCamera::CullLayers(LayerMask layers) {
    // Clears just the given bits: 14 without 4 leaves 10, and layers hidden earlier stay hidden.
    if (Ref<Camera> eye = Camera::main()) eye->setLayers({eye->layers().bits & ~layers.bits});
}
void UtilsCamera::CullLayers(std::initializer_list<int> layers) { CullLayers(maskOf(layers)); }
void UtilsCamera::CullLayers(std::initializer_list<std::string_view> names) { CullLayers(Layers::mask(names)); }
void UtilsCamera::CullLayer(int layer) { CullLayers(maskOf({layer})); }
void UtilsCamera::CullLayer(std::string_view name) { CullLayers(Layers::mask({name})); }

void UtilsCamera::RestoreLayers(LayerMask layers) {
    // Nothing remembers what was visible before, so this also shows layers that were already
    // hidden before a cull.
    if (Ref<Camera> eye = Camera::main()) eye->setLayers({eye->layers().bits | layers.bits});
}
void UtilsCamera::RestoreLayers(std::initializer_list<int> layers) { RestoreLayers(maskOf(layers)); }
void UtilsCamera::RestoreLayers(std::initializer_list<std::string_view> names) { RestoreLayers(Layers::mask(names)); }
void UtilsCamera::RestoreLayer(int layer) { RestoreLayers(maskOf({layer})); }
void UtilsCamera::RestoreLayer(std::string_view name) { RestoreLayers(Layers::mask({name})); }
