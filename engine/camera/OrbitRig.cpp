#include "engine/camera/OrbitRig.h"

#include "engine/base/Clock.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Frame.h"

DESCRIBE(OrbitRig::Ring) { FIELDS(height, radius) }
DESCRIBE(OrbitRig) {
    FIELDS(_target, _top, _middle, _bottom, _aim, _horizontal, _vertical, _speed, _collides, _size, _walls)
}

// They move when everything else has.
class OrbitRigs {
public:
    static inline std::vector<OrbitRig*> running;
    static void follow() {
        for (size_t i = 0; i < running.size(); i++) running[i]->follow(gameClock.deltaTime);
    }
};
static const Frame::Part part(Phase::Camera, OrbitRigs::follow);

void OrbitRig::onEnable() { OrbitRigs::running.push_back(this); }
void OrbitRig::onDisable() { std::erase(OrbitRigs::running, this); }

vec3 OrbitRig::offset(float t) const {
    auto through = [t](float bottom, float middle, float top) { // a smooth curve through all three
        return bottom * (1 - t) * (1 - 2 * t) + middle * 4 * t * (1 - t) + top * t * (2 * t - 1);
    };
    return {0, through(_bottom.height, _middle.height, _top.height),
            -through(_bottom.radius, _middle.radius, _top.radius)};
}

void OrbitRig::follow(float dt) {
    if (!_target) return;
    setHorizontal(_horizontal + input_.x * _speed.x * dt);
    setVertical(_vertical + input_.y * _speed.y * dt);
    if (std::exchange(forced, false)) return;
    vec3 aim = _target->position() + _aim;
    vec3 place = _target->position() + fromEuler(0, _horizontal, 0) * offset(_vertical);
    vec3 way = place - aim;
    if (float length = glm::length(way); _collides && length > 0)
        if (CastHit hit = Physics::castSphere(aim, _size, way / length, length, _walls, _target))
            place = aim + way / length * hit.distance;
    object().setPose(place, lookRotation(aim - place));
}

void OrbitRig::forcePose(vec3 position, quat rotation) {
    object().setPose(position, rotation);
    forced = true;
    if (!_target) return;
    vec3 way = position - _target->position();
    setHorizontal(yawOf(-way));
    float slope = std::atan2(way.y, glm::length(vec2(way.x, way.z))), nearest = INFINITY;
    for (int i = 0; i <= 100; i++) {
        vec3 ring = offset(float(i) / 100);
        float difference = std::abs(std::atan2(ring.y, -ring.z) - slope);
        if (difference < nearest) nearest = difference, _vertical = float(i) / 100;
    }
}
