#include "engine/physics/CapsuleMover.h"

#include "engine/physics/Simulation.h"
#include "engine/physics/TerrainCollider.h"

DESCRIBE(CapsuleMover) {
    FIELDS(_step, _slopeLimit)
    d.order(-890); // after the ground that it may lie in
}

CapsuleMover::CapsuleMover() {
    _radius = 0.35f;
    _height = 1.6f;
}

void CapsuleMover::onEnable() {
    CapsuleCollider::onEnable();
    if (TerrainCollider::burying(worldCenter(), object().layer())) move(vec3(0));
}

void CapsuleMover::move(vec3 delta) {
    if (!running()) return;
    struct Around : Surroundings {
        const CapsuleMover& mover;
        explicit Around(const CapsuleMover& mover) : mover(mover) {}
        void collect(const Bounds& box, TriangleSet& out) override {
            Simulation::get().collect(box, mover.object().layer(), mover.object(), out);
        }
    } around(*this);
    const vec3 scale = glm::abs(object().scale());
    walk.radius = std::max(_radius * std::max(scale.x, scale.z), 0.01f);
    walk.height = _height * scale.y;
    walk.step = _step;
    walk.slopeLimit = _slopeLimit;
    const vec3 before = worldCenter();
    vec3 center = before;
    Simulation::get().follow();
    if (TerrainCollider::burying(center, object().layer())) {
        walk.enter(around);
        walk.pushOut(center); // where it looks out that is the shorter way
        if (auto* ground = TerrainCollider::burying(center, object().layer()))
            center.y = ground->surfaceAbove(center, walk.radius) + walk.height * 0.5f;
    }
    walk.move(center, delta, around);
    if (center != before) object().setPosition(object().position() + (center - before));
}
