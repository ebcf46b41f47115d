/*
 * Keeps a list of the colliders in range by comparing each new look with the last: those still
 * there stay in order, new ones go to the end and are announced.
 */
#include "engine/physics/RangeDetector.h"

#include "engine/physics/Physics.h"

DESCRIBE(RangeDetector) {
    FIELDS(_radius, _layers, _triggers, _most)
    OPERATIONS(cast)
}

void RangeDetector::cast() {
    std::vector<Ref<Collider>> now =
        Physics::overlapSphere(object().position(), _radius, _layers, &object(), _triggers);
    if (_most > 0 && now.size() > size_t(_most)) {
        const auto distance = [here = object().position()](const Ref<Collider>& collider) {
            return glm::distance(here, collider->object().position());
        };
        // Only the nearest `_most` need sorting, by the positions of their objects.
        std::ranges::partial_sort(now, now.begin() + _most, {}, distance);
        now.resize(size_t(_most));
    }
    // Those seen before keep their place.
    std::vector<Ref<Collider>> kept, fresh;
    for (auto& collider : found)
        if (std::ranges::find(now, collider) != now.end()) kept.push_back(collider);
    for (auto& collider : now)
        if (std::ranges::find(kept, collider) == kept.end()) fresh.push_back(collider);
    found = std::move(kept);
    found.insert(found.end(), fresh.begin(), fresh.end());
    // The list is complete by now, and the loop runs over a copy, so a listener may look again or
    // remove a collider.
    for (auto& collider : fresh)
        if (collider) onDetected(collider);
}

bool RangeDetector::contains(Ref<Collider> collider) const {
    return collider && std::ranges::find(found, collider) != found.end();
}
