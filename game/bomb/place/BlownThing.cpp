#include "game/bomb/place/BlownThing.h"

#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/World.h"
#include "game/dig/player/dig/IDigController.h"

using DiggerMode::Character::Movement::IDigController;

DESCRIBE(BlownThing) { FIELDS(_blown, _feels) }

void BlownThing::onFirstFrame() {
    GiantThing::onFirstFrame();
    const Ref<SceneObject> player = World::findByTag("Player");
    const auto thrower = player ? player->get<IDigController>() : nullptr;
    if (!thrower) return;
    const vec3 side = glm::sign(player->position() - _field.center());
    _entrance = _field.center() + side * _field.size() * 0.5f;
    // The first strike is the player's, and so are all others.
    thrower->OnDigPerformed.add(this, [this, thrower](vec3 blast) { BlowAway(blast, thrower->DigPower()); });
}

void BlownThing::onStep(float dt) {
    if (!_leap.active()) {
        StayInField(dt);
        Hurry(dt);
    }
    GiantThing::onStep(dt);
}

float BlownThing::Felt(vec3 blast, float radius) const {
    return clamp01(1 - glm::distance(Middle(), blast) / (radius * 2 + _radius + _feels));
}

void BlownThing::BlowAway(vec3 blast, float radius) {
    const vec3 way = Middle() - blast;
    const float speed = _blown * std::sqrt(Felt(blast, radius)); // also those far off leave the ground
    if (speed <= 0) return;
    const vec3 away = normalized(vec3(way.x, 0, way.z));
    _body->addVelocity((away + axisUp) * speed);
    _body->setAngularVelocity(glm::cross(axisUp, away) * speed * 0.4f); // head over heels
}

// As high as a house it would topple as slowly as one.
void BlownThing::Hurry(float dt) {
    constexpr float moves = 0.5f, weight = 1.2f; // metres a second; added to its own
    if (glm::length(_body->velocity()) > moves) _body->addVelocity(Physics::gravity * weight * dt);
}

// Nothing that was blown up blocks the way to the market.
void BlownThing::StayInField(float dt) {
    constexpr float back = 2; // metres a second
    const vec3 place = object().position(), before = _body->velocity();
    vec3 velocity = before;
    for (int axis : {0, 2}) {
        if (place[axis] > _field.max[axis] - _radius) velocity[axis] = std::min(velocity[axis], -back);
        if (place[axis] < _field.min[axis] + _radius) velocity[axis] = std::max(velocity[axis], back);
    }
    constexpr float room = 10, patience = 1.5f, hop = 5; // metres, seconds, metres a second
    const vec3 out = place - _entrance, middle = _field.center() - _entrance;
    if (place.y > 0 && glm::length(vec2(out.x, out.z)) < room) {
        const vec3 inwards = normalized(vec3(middle.x, 0, middle.z));
        velocity += inwards * std::max(0.f, back - glm::dot(velocity, inwards));
        _inTheWay += dt;
        if (_inTheWay > patience) velocity.y = hop, _inTheWay = 0;
    } else {
        _inTheWay = 0;
    }
    if (velocity != before) _body->setVelocity(velocity);
}
