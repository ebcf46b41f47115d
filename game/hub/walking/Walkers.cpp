#include "game/hub/walking/Walkers.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/physics/CapsuleMover.h"
#include "engine/render/world/Camera.h"
#include "engine/ui/elements/Joystick.h"

DESCRIBE(Walker) { FIELDS(_stick, _mover, _figure, _speed) }
DESCRIBE(Stroller) { FIELDS(_places, _speed, _rest, _pace, _figure) }

void Walker::onFrame() {
    const float dt = gameClock.deltaTime;
    vec2 push(Input::axis("Horizontal"), Input::axis("Vertical"));
    if (push != vec2(0))
        push = glm::normalize(push);
    else if (_stick)
        push = _stick->direction();

    Ref<Camera> camera = Camera::main();
    const vec3 way = fromEuler(0, camera ? camera->object().euler().y : 0, 0) * vec3(push.x, 0, push.y);
    if (push != vec2(0)) object().setRotation(rotateTowards(object().rotation(), lookRotation(way), 720 * dt));
    _falling = _mover->grounded() ? 1 : _falling + 10 * dt;
    _mover->move((way * _speed - axisUp * _falling) * dt);
    _figure->setFloat("Speed", glm::length(push));
}

vec2 Stroller::Place() const { return {object().localPosition().x, object().localPosition().z}; }

void Stroller::onFrame() {
    const float dt = gameClock.deltaTime;
    const vec3 here = object().localPosition();
    const vec2 way = _goal - Place();
    const float far = glm::length(way), step = _speed * dt;
    const bool walking = _resting <= 0 && far > step;
    if (walking) {
        const vec3 ahead = vec3(way.x, 0, way.y) / far;
        object().setLocalRotation(rotateTowards(object().localRotation(), lookRotation(ahead), 240 * dt));
        object().setLocalPosition(here + ahead * step);
    } else if (_resting > 0)
        _resting -= dt;
    else {
        _resting = gameRandom.range(_rest.x, _rest.y);
        if (!_places.empty()) _goal = gameRandom.pick(_places);
    }
    _figure->setFloat("Speed", walking ? _pace : 0);
}
