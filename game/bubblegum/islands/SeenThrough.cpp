#include "game/bubblegum/islands/SeenThrough.h"

#include "engine/render/world/Camera.h"
#include "engine/render/world/ModelRenderer.h"

namespace Game::Pelodrin::Island {

DESCRIBE(SeenThrough) { NEEDED(models, low, high) }

void SeenThrough::onAfterFrame() {
    const Ref<Camera> eye = Camera::main();
    if (!eye) return;
    const vec3 place = object().toLocal(eye->object().position());
    const bool isWithin = glm::all(glm::greaterThan(place, low)) && glm::all(glm::lessThan(place, high));
    if (std::exchange(_isWithin, isWithin) == isWithin) return;
    for (const Ref<ModelRenderer>& model : models) model->setEnabled(!isWithin);
}

} // namespace Game::Pelodrin::Island
