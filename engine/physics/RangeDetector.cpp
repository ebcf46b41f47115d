#include "engine/physics/RangeDetector.h"

#include "engine/physics/Simulation.h"

DESCRIBE(RangeDetector) {
    FIELDS(_radius, _layers, _triggers)
    OPERATIONS(cast)
}

void RangeDetector::cast() {
    const vec3 center = object().position();
    const btSphereShape sphere(std::max(_radius, 0.001f));
    const btTransform pose = toBullet(center, noRotation);
    std::vector<Ref<Collider>> now;
    Simulation::get().near({center - _radius, center + _radius}, _triggers, [&](Collider& other) {
        if (!_layers.has(other.object().layer()) || other.object().isBelow(object())) return;
        if (Simulation::overlap(sphere, pose, other)) now.push_back(&other);
    });
    // Those seen before keep their place.
    std::vector<Ref<Collider>> kept, fresh;
    for (auto& collider : found)
        if (std::ranges::find(now, collider) != now.end()) kept.push_back(collider);
    for (auto& collider : now)
        if (std::ranges::find(kept, collider) == kept.end()) fresh.push_back(collider);
    found = std::move(kept);
    found.insert(found.end(), fresh.begin(), fresh.end());
    for (auto& collider : fresh)
        if (collider) onDetected(collider);
}

bool RangeDetector::contains(Ref<Collider> collider) const {
    return collider && std::ranges::find(found, collider) != found.end();
}
