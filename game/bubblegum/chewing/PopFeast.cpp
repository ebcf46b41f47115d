/*
 * Plays one impact at the mouth of its model for each call, scaled by the share that
 * PlayerDataManager gives for the bubbles.
 */
#include "game/bubblegum/chewing/PopFeast.h"

#include "engine/render/world/Camera.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/core/impact/Impact.h"

namespace Game::Pelodrin::Selling {

DESCRIBE(PopFeast) {
    FIELDS(mouth)
    OPERATIONS(Celebrate)
}

void PopFeast::onCreate() { Impact::expect("gum_machine"); }

// Between him and the eye it would burst before his face.
static bool isBeforeHero(vec3 place) {
    const Ref<Camera> eye = Camera::main();
    if (!eye) return false;
    const View view = eye->view();
    return glm::dot(place - view.hero.middle, view.rotation * axisForward) < 0;
}

void PopFeast::Celebrate(int64_t bubbles) {
    const float full = PlayerData::PlayerDataManager::Instance()->ShareOf(bubbles);
    const vec3 place = object().toWorld(axisUp * mouth);
    // Half a share gives size 0.8 and strength 0.7. A place nearer the eye than he is gets size 0,
    // while the impact still plays with its strength.
    const float size = isBeforeHero(place) ? 0 : lerp(0.5f, 1.1f, full);
    Impact::play("gum_machine", place, {.figure = &object(), .strength = lerp(0.4f, 1, full), .size = size});
}

} // namespace Game::Pelodrin::Selling
