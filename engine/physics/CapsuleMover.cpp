#include "engine/physics/CapsuleMover.h"

#include "engine/physics/Simulation.h"

DESCRIBE(CapsuleMover) {
    FIELDS(_step, _slopeLimit)
    d.order(-900);
}

CapsuleMover::CapsuleMover() {
    _radius = 0.35f;
    _height = 1.6f;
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
    walk.move(center, delta, around);
    if (center != before) object().setPosition(object().position() + (center - before));
}
