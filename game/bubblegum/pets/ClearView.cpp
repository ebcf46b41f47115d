#include "game/bubblegum/pets/ClearView.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"

namespace Game::Pelodrin::Pets::Follower {

DESCRIBE(ClearView) { NEEDED(balloon) }

void ClearView::onFrame() {
    constexpr float glide = 0.5f, aside = 0.6f; // seconds; for each metre that the balloon lies aside
    const Ref<Camera> camera = Camera::main();
    if (!camera || !object().childCount()) return;
    vec3 free = normalized((camera->view().position - object().position()) * vec3(1, 0, 1));
    if (balloon->active()) free += aside * (balloon->position() - object().position());
    const float turn = damp(0, Wish(yawOf(free)), speed, glide, gameClock.deltaTime);
    object().setRotation(object().rotation() * angleAxis(turn, axisUp));
}

// The eye looks through the gap between two pets, and the balloon has room there. One alone isn't hidden behind his
// owner, but stays beside him.
float ClearView::Wish(float free) const {
    constexpr float beside = 100; // degrees
    float left = 360, right = 360;
    for (const Ref<SceneObject>& pet : object().children()) {
        const float off = shortestAngle(free, yawOf(pet->position() - object().position()));
        right = std::min(right, off < 0 ? off + 360 : off);
        left = std::min(left, off < 0 ? -off : 360 - off);
    }
    const float room = std::min((left + right) / 2, beside);
    return right < room ? room - right : left < room ? left - room : 0;
}

} // namespace Game::Pelodrin::Pets::Follower
