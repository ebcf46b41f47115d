/*
 * Lets several renderers share one material until one asks for its own: material() copies the
 * shared one once, and from then on `_material` points into `ownMaterial`.
 */
#include "engine/render/world/Renderer.h"

DESCRIBE(Renderer) { FIELDS(_material) }

Renderer::~Renderer() = default;

void Renderer::setSharedMaterial(Ref<Material> material) {
    _material = material;
    // The next material() copies the one set here.
    ownMaterial.reset();
}

Ref<Material> Renderer::material() {
    if (!ownMaterial) {
        ownMaterial = _material ? _material->copyOf() : std::make_unique<Material>();
        _material = ownMaterial.get();
    }
    return _material;
}

Bounds Renderer::boundsBelow(const SceneObject& object) {
    Bounds all;
    for (const Ref<Renderer>& renderer : object.getAllBelow<Renderer>(true)) all.add(renderer->bounds());
    return all;
}
