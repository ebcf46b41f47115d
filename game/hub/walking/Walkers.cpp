/*
 * Moves the player's figure by input and the strollers by goals of their own. Both kinds enter a
 * shared list while they are enabled, and strollers read it to keep their distance. A Walker turns
 * its push into a velocity, lets Fall move the capsule, and then animates by the way it really
 * went. A Stroller alternates between walking and resting, and is shifted aside in either state.
 */
#include "game/hub/walking/Walkers.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/physics/CapsuleMover.h"
#include "engine/render/world/Camera.h"
#include "engine/ui/elements/Joystick.h"
#include "game/core/impact/Impact.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/walking/PlayersRoom.h"

DESCRIBE(Afoot) {}
DESCRIBE(Walker) {
    NEEDED(_mover, _figure)
    FIELDS(_stick, _speed)
}
DESCRIBE(Stroller) {
    NEEDED(_figure)
    FIELDS(_places, _speed, _turning, _eases, _rest, _pace)
}

// Holds whoever is enabled now; onEnable and onDisable must stay paired, or strollers would avoid
// someone who is gone.
static std::vector<Ref<SceneObject>> afoot;

void Afoot::onEnable() { afoot.push_back(&object()); }
void Afoot::onDisable() { std::erase(afoot, Ref<SceneObject>(&object())); }

void Walker::onFrame() {
    const float dt = gameClock.deltaTime;
    vec2 push = Input::steering();
    if (PopupManager::Count())
        push = vec2(0); // under an open window nobody walks on
    else if (push != vec2(0))
        push = glm::normalize(push);
    else if (_stick)
        push = _stick->direction();

    Ref<Camera> camera = Camera::main();
    // Only the camera's turn about the upright axis counts, so looking down does not shorten the
    // way.
    const vec3 way = fromEuler(0, camera ? camera->object().euler().y : 0, 0) * vec3(push.x, 0, push.y);
    if (push != vec2(0)) object().setRotation(rotateTowards(object().rotation(), lookRotation(way), 720 * dt));
    const vec3 before = _velocity;
    // From rest to full speed takes 0.12 seconds, from full speed to rest 0.1.
    _velocity = moveTowards(_velocity, way * _speed, _speed * dt / (push == vec2(0) ? 0.1f : 0.12f));
    // True only in the frame in which he sets off or comes to rest.
    if (_mover->grounded() && (before == vec3(0)) != (_velocity == vec3(0))) Impact::play("run", object().position());
    const vec3 start = object().position();
    Fall(dt);
    // Whoever pushes against a wall stands.
    const float went = dt > 0 ? glm::length((object().position() - start) * vec3(1, 0, 1)) / dt : 0;
    _figure->setFloat("Speed", std::min(went, glm::length(_velocity)) / _speed);
}

void Walker::Fall(float dt) {
    const float speed = _falling;
    const bool flew = !_mover->grounded();
    // On the ground he is still moved down at 1 metre a second, and a fall gains speed from there.
    // A landing is heard from 3.5 on, after about a quarter of a second.
    _falling = flew ? _falling + 10 * dt : 1;
    _mover->move(_velocity * dt - axisUp * (_falling * dt));
    if (!flew || !_mover->grounded() || speed < 3.5f) return;
    Impact::play(speed < 13 ? "land" : "land_hard", object().position(),
                 {.figure = &_figure->object(), .strength = speed < 13 ? speed / 8 : 1});
}

vec2 Stroller::Place() const { return {object().localPosition().x, object().localPosition().z}; }

// Without places it keeps its goal, and so stays where it is.
vec2 Stroller::NextPlace() { return _places.empty() ? _goal : effectRandom.pick(_places); }
float Stroller::NextRest() { return effectRandom.range(_rest); }

void Stroller::onFrame() {
    const float dt = gameClock.deltaTime;
    const vec3 here = object().localPosition();
    const vec2 way = _goal - Place();
    constexpr float brakes = 0.6f, starts = 0.4f, least = 0.2f; // metres, seconds, part of its speed
    const float far = glm::length(way);
    // With 0.3 metres left the limit is 0.3 / 0.6 + 0.2 = 0.7 of full speed. Without `least` it
    // would creep ever slower towards the goal.
    _haste = _eases ? moveTowards(_haste, std::min(far / brakes + least, 1.f), dt / starts) : 1;
    const float step = _speed * _haste * dt;
    // Stopping within one step avoids overshooting, and keeps `far` above zero for the division
    // below.
    const bool walking = _resting <= 0 && far > step;
    if (walking) {
        const vec3 ahead = vec3(way.x, 0, way.y) / far;
        object().setLocalRotation(rotateTowards(object().localRotation(), lookRotation(ahead), _turning * dt));
        const float looksThere = glm::dot(object().localRotation() * axisForward, ahead); // nobody walks backwards
        object().setLocalPosition(here + ahead * (step * std::max(looksThere, 0.f)));
    } else if (_resting > 0)
        _resting -= dt;
    else {
        // The next goal is chosen now, but he sets off only when the rest has run out.
        _resting = NextRest();
        _goal = NextPlace();
    }
    const vec3 aside = Aside();
    object().setPosition(object().position() + aside * std::min(8 * dt, 1.f));
    // With the goal at his feet, the next frame starts a rest and picks another.
    if (walking && glm::dot(aside, object().forward()) < -0.1f) _goal = Place(); // somebody is there already
    _figure->setFloat("Speed", walking || glm::length(aside) > 0.1f ? _pace : 0);
}

vec3 Stroller::Aside() const {
    vec3 aside = outOfPlayersRoom(object().position(), false) * _room;
    for (const Ref<SceneObject>& other : afoot) {
        const vec3 way = object().position() - other->position();
        const float far = glm::length(vec2(way.x, way.z));
        // Zero distance leaves out the stroller itself, which is in the list too. With a room of
        // 1, someone 0.4 metres away adds 0.6.
        if (far > 0 && far < _room && std::abs(way.y) < 2) aside += vec3(way.x, 0, way.z) / far * (_room - far);
    }
    return aside;
}
