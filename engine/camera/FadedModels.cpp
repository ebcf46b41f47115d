/*
 * Scales each model's opacity from the value noted at the start, so repeated calls don't add up.
 */
#include "engine/camera/FadedModels.h"

#include "engine/render/world/SeenThrough.h"

FadedModels::FadedModels(Ref<SceneObject> thing) : thing(thing) {
    for (const Ref<SeenThrough>& model : thing->getAllBelow<SeenThrough>())
        models.emplace_back(model, model->opacity());
}

void FadedModels::show(float part) {
    if (part == seen) return;
    seen = part;
    // At part 0.5 a model of 0.8 gets 0.4.
    for (auto& [model, opacity] : models)
        if (model) model->setOpacity(opacity * seen);
}
