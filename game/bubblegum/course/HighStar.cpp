#include "game/bubblegum/course/HighStar.h"

#include "engine/scene/World.h"
#include "game/core/impact/Impact.h"

namespace Game::Pelodrin::Platform {

DESCRIBE(HighStar) { FIELDS(goal) }

void HighStar::onFirstFrame() {
    Impact::expect("new_height");
    Impact::expect("almost");
    _foot = object().position();
    object().setLocalScale(vec3(0));
    _jumper = World::findByTag<PhysicsCharacterController::CharacterManager>("Player");
}

void HighStar::onFrame() {
    constexpr float reach = 5, worthIt = 12, higher = 2, size = 4; // metres; of the model's size
    if (!_jumper) return;
    const vec3 way = _jumper->object().position() - _foot;
    const bool isOver = glm::length(vec2(way.x, way.z)) < reach;
    const bool isFlying = isOver && _jumper->IsJumping();
    _isCarried &= isFlying;
    const bool falls = _jumper->IsFalling();
    constexpr float beside = 4; // metres
    if (!std::exchange(_hasTurned, falls) && falls && isOver && way.y > std::max(_highest - beside, worthIt))
        Impact::play("almost", _jumper->object().position(), {.figure = &_jumper->Model(), .rides = true, .size = 2});
    if (!isFlying || way.y <= std::max(_highest + (_isCarried ? 0 : higher), worthIt)) return;
    if (way.y > goal) return object().setActive(false);
    if (!std::exchange(_isCarried, true) && _highest > 0) Impact::play("new_height", _jumper->object().position());
    _highest = way.y;
    object().setPosition(_foot + axisUp * _highest);
    object().setLocalScale(vec3(size));
}

} // namespace Game::Pelodrin::Platform
