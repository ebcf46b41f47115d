#include "game/bubblegum/chewing/PopFeast.h"

#include "engine/render/world/Camera.h"
#include "engine/render/world/ModelRenderer.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/core/impact/Impact.h"

namespace Game::Pelodrin::Selling {

static vec2 ground(vec3 way) { return {way.x, way.z}; }

DESCRIBE(PopFeast) {
    FIELDS(mouth, foot)
    OPERATIONS(Celebrate)
}

void PopFeast::onCreate() { Impact::expect("gum_machine"); }

// Beside him or further off it belongs into the picture, though its wide head reaches over him.
void PopFeast::onFrame() {
    const Ref<Camera> camera = Camera::main();
    if (!camera || foot <= 0) return;
    const View eye = camera->view();
    const vec2 toHero = ground(eye.hero.middle - eye.position), toFoot = ground(object().position() - eye.position);
    const float far = std::max(glm::length(toHero), 0.1f);
    get<ModelRenderer>()->setGivesWay(glm::dot(toFoot, toHero) / far < far - foot);
}

void PopFeast::Celebrate(int64_t bubbles) {
    const float full = PlayerData::PlayerDataManager::Instance()->ShareOf(bubbles);
    const vec3 place = object().toWorld(axisUp * mouth);
    Impact::play("gum_machine", place,
                 {.figure = &object(), .strength = lerp(0.4f, 1, full), .size = lerp(0.5f, 1.1f, full)});
}

} // namespace Game::Pelodrin::Selling
