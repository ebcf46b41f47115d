/*
 * Moves an upright capsule by handing its middle and the triangles around it to the walk, then
 * shifting the object by what the walk allowed. Before each move the sizes are measured again, and
 * a capsule inside a solid is brought out.
 */
#include "engine/physics/CapsuleCharacter.h"

#include "engine/physics/Physics.h"
#include "engine/physics/Simulation.h"

DESCRIBE(CapsuleCharacter) { FIELDS(_step, _slopeLimit) }

CapsuleCharacter::CapsuleCharacter() {
    _radius = 0.35f;
    _height = 1.6f;
}

void CapsuleCharacter::onEnable() {
    CapsuleCollider::onEnable();
    // Comes first, as swallowedBy() uses the walk's sizes.
    measure();
    if (swallowedBy(worldCenter())) settle();
}

void CapsuleCharacter::go(vec3 delta) {
    if (!running()) return;
    const vec3 before = worldCenter();
    vec3 center = before;
    prepare(center);
    walk.move(center, delta, around);
    if (center != before) object().setPosition(object().position() + (center - before));
}

bool CapsuleCharacter::meets(Collider& other) {
    return Physics::layersMeet(object().layer(), other.object().layer()) && !other.object().isBelow(object()) &&
           !Simulation::get().ignores(*this, other) && !passes(other);
}

void CapsuleCharacter::Around::collect(const Bounds& box, TriangleSet& out) {
    owners.clear();
    auto add = [&](Collider& other) {
        if (!who.meets(other)) return;
        Simulation::trianglesOf(other, box, out);
        // Fills in only the new entries, so owners[i] belongs to triangle i: 12 triangles of one
        // solid and 2 of the next give 14 entries.
        owners.resize(size_t(out.size()), &other);
    };
    Simulation::get().near(box, false, add, &who);
}

Collider* CapsuleCharacter::swallowedBy(vec3 center) {
    Collider* found = nullptr;
    const Capsule body = Capsule::upright(center, walk.radius, walk.height);
    auto look = [&](Collider& other) {
        if (!found && other.encloses(body) && meets(other)) found = &other;
    };
    Simulation::get().near({center, center}, false, look, this);
    return found;
}

void CapsuleCharacter::measure() {
    const vec3 scale = glm::abs(object().scale());
    // A mirrored object has a negative scale, but sizes must stay positive.
    walk.radius = std::max(_radius * std::max(scale.x, scale.z), 0.01f);
    walk.height = _height * scale.y;
    walk.step = _step;
    walk.slopeLimit = _slopeLimit;
}

void CapsuleCharacter::prepare(vec3& center) {
    measure();
    if (!swallowedBy(center)) return;
    walk.enter(around);
    walk.pushOut(center); // where it looks out that is the shorter way
    // Still inside, so it is set on top: a surface at 2 m and a height of 1.6 m put the middle at
    // 2.8 m.
    if (const Collider* solid = swallowedBy(center))
        center.y = solid->surfaceAbove(center, walk.radius, &object()) + walk.height * 0.5f;
}
