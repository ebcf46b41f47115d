/*
 * Picks the hero's body among his models, looking again about every quarter second, and gives the
 * camera its middle and half height, or an empty hero when no body shows.
 */
#include "engine/camera/HeroBody.h"

#include "engine/physics/Physics.h"
#include "engine/render/model/Models.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/ModelRenderer.h"

void HeroBody::find(const SceneObject& hero) {
    figure = nullptr;
    for (const Ref<ModelRenderer>& model : hero.getAllBelow<ModelRenderer>()) {
        // The first model with a pose is the body; later ones count as things, posed or not.
        const bool isBody = !figure && model->pose();
        if (isBody) figure = model, bounds = ModelRenderer::waitFor(model->model())->mesh->bounds;
        model->setHeroPart(isBody ? HeroPart::Body : HeroPart::Thing);
    }
}

void HeroBody::show(const SceneObject& hero, bool looksOn, float dt) {
    constexpr float often = 0.25f; // seconds: his things change
    const Ref<Camera> eye = Camera::main();
    if (!eye) return;
    sinceLook += dt;
    if (sinceLook > often || !figure) find(hero), sinceLook = 0;
    if (!figure || !figure->enabled()) return eye->setHero({});
    const vec3 middle = figure->object().toWorld(bounds.center());
    const vec3 head = figure->object().toWorld(bounds.center() + vec3(0, bounds.size().y / 2, 0));
    eye->setHero({.middle = middle, .half = head - middle, .looksOn = looksOn});
}

// Needs a found body. The ray runs from 0.3 m above its origin to 0.3 m below, so ground level
// with the origin isn't missed.
bool HeroBody::isOnGround() const {
    constexpr float step = 0.3f; // metres
    return bool(Physics::castRay(figure->object().position() + axisUp * step, -axisUp, 2 * step));
}
