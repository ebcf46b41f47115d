/*
 * Tilts the object away from a player who runs against it and lets the swing die down. A bump sets
 * the time back to zero and fixes the direction; each frame then works out the tilt from that time
 * alone, on top of the parent's rotation.
 */
#include "game/bomb/place/Rocks.h"

#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "game/dig/player/DiggerCharacterMotor.h"

DESCRIBE(Rocks) { FIELDS(_radius) }

void Rocks::onFirstFrame() {
    const Ref<SceneObject> player = World::findByTag("Player");
    if (player) _player = player->get<DiggerMode::Character::Movement::DiggerCharacterMotor>();
}

bool Rocks::IsBumped() {
    constexpr float high = 2, upright = 0.95f, towards = 0.5f; // metres; parts of a whole
    if (!_player || (object().parent()->rotation() * axisUp).y < upright) return false;
    const vec3 way = object().position() - _player->object().position(), flat = way * vec3(1, 0, 1);
    if (std::abs(way.y) > high || glm::length(flat) > _radius) return false;
    return glm::dot(_player->LastMoveDirection(), normalized(flat)) > towards;
}

void Rocks::onFrame() {
    constexpr float swing = 0.55f, swings = 3, most = 5; // seconds; degrees
    // Who runs on bumps into it again each time it has swung back.
    if (_time >= swing && IsBumped()) {
        _time = 0;
        _away = normalized((object().position() - _player->object().position()) * vec3(1, 0, 1));
    }
    // The time starts out huge, so nothing moves before the first bump.
    if (_time > swing * swings) return;
    _time += gameClock.deltaTime;
    const float left = std::max(0.f, 1 - _time / (swing * swings));
    // A quarter through the first swing, 0.92 is left and the tilt is about 4.2 degrees; after
    // 1.65 seconds it is exactly zero.
    const float tilt = most * left * left * std::sin(2 * pi * _time / swing);
    object().setRotation(angleAxis(tilt, glm::cross(axisUp, _away)) * object().parent()->rotation());
}
