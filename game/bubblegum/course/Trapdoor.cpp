#include "game/bubblegum/course/Trapdoor.h"

#include "engine/base/Clock.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/World.h"
#include "game/bubblegum/character/CharacterManager.h"
#include "game/core/impact/Impact.h"

namespace Game::Pelodrin::Platform {

DESCRIBE(Trapdoor) { NEEDED(flap) }

void Trapdoor::onFirstFrame() {
    Impact::expect("clap_shut");
    _jumper = World::findByTag<PhysicsCharacterController::CharacterManager>("Player");
}

// He is on his way up, gets there soon, and passes here.
bool Trapdoor::LetsIn() const {
    if (!_jumper) return false;
    constexpr float soles = 1, below = 0.3f; // metres: under his middle; under the flap, or he jumps from it
    constexpr vec2 reach{9, 6.5f};           // metres to its side, for the eye, and along it
    constexpr float ahead = 0.9f;            // seconds
    const vec3 speed = _jumper->get<RigidBody>()->velocity();
    const vec3 place = object().toLocal(_jumper->object().position());
    const float up = soles - place.y, most = _jumper->HighestPoint() - _jumper->object().position().y;
    if (speed.y <= 0 || up < below || up > most) return false;
    const float seconds = 2 * up / (speed.y * (1 + std::sqrt(1 - up / most))); // he slows down evenly
    const vec3 there = place + speed * seconds;
    return seconds < ahead && std::abs(there.x) < reach.x && std::abs(there.z) < reach.y;
}

void Trapdoor::onFrame() {
    constexpr float wide = 72; // degrees
    const float goal = LetsIn() ? wide : 0;
    if (goal == _angle && _turning == 0) return;
    constexpr float pull = 300, brake = 14, bounce = -0.35f; // a spring, and a sill that it claps against
    const float dt = std::min(gameClock.deltaTime, 0.03f);
    _turning += ((goal - _angle) * pull - _turning * brake) * dt;
    _angle += _turning * dt;
    if (_angle < 0) {
        if (_turning < -300) Impact::play("clap_shut", Above());
        _angle = 0, _turning *= bounce;
    }
    if (goal == 0 && _angle < 0.5f && std::abs(_turning) < 20) _angle = _turning = 0;
    const quat turn = fromEuler(-_angle, 0, 0);
    constexpr vec3 axle{0, 0, 7}; // metres from its middle
    flap->setLocalRotation(turn);
    flap->setLocalPosition(axle - turn * axle);
}

// Where he has come up.
vec3 Trapdoor::Above() const {
    vec3 place = _jumper->object().position();
    place.y = object().position().y;
    return place;
}

} // namespace Game::Pelodrin::Platform
