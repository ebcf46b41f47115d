/*
 * Watches the player's distance each frame and reacts once per approach, if he is jumping: the
 * figure greets whoever comes by, but only a jump that peaks low enough counts as a visit and may
 * bring out a guest.
 */
#include "game/bubblegum/course/TopFriend.h"

#include "engine/animation/Animator.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/scene/World.h"
#include "game/core/impact/Impact.h"

namespace Game::Pelodrin::Platform {

DESCRIBE(TopFriend) {
    NEEDED(figure)
    FIELDS(guests)
}

void TopFriend::onFirstFrame() {
    Impact::expect("hello");
    for (const Ref<SceneObject>& guest : guests)
        if (const auto look = guest->get<ModelRenderer>()) ModelRenderer::expect(look->model());
    _jumper = World::findByTag<PhysicsCharacterController::CharacterManager>("Player");
}

void TopFriend::onFrame() {
    constexpr float near = 6, last = 4; // metres
    if (!_jumper) return;
    const vec3 place = _jumper->object().position();
    const bool isNear = glm::distance(place, object().position()) < near;
    // The exchange must come first, so that _isNear is kept up to date even on frames that return
    // here.
    if (std::exchange(_isNear, isNear) || !isNear || !_jumper->IsJumping()) return;
    figure->setTrigger("Greets");
    if (_jumper->HighestPoint() > object().position().y + last) return;
    Impact::play("hello", figure->object().position() + axisUp, {.figure = &figure->object()});
    // The first visit brings nobody, the second shows guests[0]; with three guests, nobody new
    // comes from the fifth on.
    if (++_visits > 1 && _visits - 2 < guests.size()) guests[_visits - 2]->setActive(true);
}

} // namespace Game::Pelodrin::Platform
