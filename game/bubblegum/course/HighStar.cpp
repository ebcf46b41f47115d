/*
 * Compares each frame how high the jumper is over this object's first place with the highest so
 * far. Rise moves the star up and marks it as carried, until he no longer flies above. The turn
 * into falling is judged before that.
 */
#include "game/bubblegum/course/HighStar.h"

#include "engine/base/Format.h"
#include "engine/scene/World.h"
#include "engine/ui/elements/Text.h"
#include "game/core/impact/Impact.h"

namespace Game::Pelodrin::Platform {

DESCRIBE(HighStar) { FIELDS(goal, words) }

void HighStar::onFirstFrame() {
    Impact::expect("new_height");
    Impact::expect("almost");
    Impact::expect("highest");
    _foot = object().position();
    object().setLocalScale(vec3(0));
    _jumper = World::findByTag<PhysicsCharacterController::CharacterManager>("Player");
}

void HighStar::onFrame() {
    constexpr float reach = 5, worthIt = 12, higher = 2, beside = 4; // metres
    if (!_jumper) return;
    const vec3 place = _jumper->object().position(), way = place - _foot;
    const bool isOver = glm::length(vec2(way.x, way.z)) < reach;
    const bool isFlying = isOver && _jumper->IsJumping(), wasCarried = _isCarried;
    _isCarried &= isFlying;
    const bool falls = _jumper->IsFalling(), turns = !std::exchange(_hasTurned, falls) && falls && isOver;
    // With 50 as the highest, turning at 47 counts and at 45 doesn't; up to 12 nothing does.
    // wasCarried still holds the last frame's state, should the flight end with this one.
    if (turns && way.y > std::max(_highest - beside, worthIt))
        Impact::play(wasCarried ? "highest" : "almost", place,
                     {.figure = &_jumper->Model(), .rides = true, .size = 2 + 2 * _highest / goal});
    // It takes more than 52 to pick up a star at 50, but once carried it follows every gain.
    if (!isFlying || way.y <= std::max(_highest + (_isCarried ? 0 : higher), worthIt)) return;
    if (way.y > goal) return object().setActive(false);
    Rise(way.y);
}

void HighStar::Rise(float height) {
    constexpr float parts = 5, size = 4, larger = 2; // of the way up; times the model's size
    const float before = std::exchange(_highest, height), near = height / goal;
    const bool isPast = !std::exchange(_isCarried, true) && before > 0;
    // With goal 100, rising from 38 to 41 crosses the fifth at 40 and bursts.
    if (isPast || std::floor(near * parts) > std::floor(before / goal * parts))
        Impact::play("new_height", _jumper->object().position(), {.size = 1 + near});
    object().setPosition(_foot + axisUp * height);
    object().setLocalScale(vec3(size + larger * near));
    if (words) words->setText(format("{}m", roundToInt(object().position().y)));
}

} // namespace Game::Pelodrin::Platform
