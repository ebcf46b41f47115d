/*
 * Keeps switched-off copies of templates, listed by template, and hands them out again. Spawn
 * takes the copy parked last that still exists, or makes a new one and puts a SpawnedCopy on it.
 * Despawn goes through that component, which tells the listeners, switches the object off,
 * detaches it and parks it for the next Spawn.
 */
#include "game/core/pools/SpawnPool.h"

#include "engine/scene/Template.h"
#include "engine/task/Task.h"

namespace {
std::map<Ref<Template>, std::vector<Ref<SceneObject>>> parked;

// Marks a copy and knows where it belongs.
class SpawnedCopy : public Component {
    COMPONENT(SpawnedCopy, Component)
public:
    void come(Ref<Template> from) {
        original = from;
        isOut = true;
        // Each use has its own number, so that goLater can tell whether its use is still on. A
        // delay asked for in round 3 does nothing when the copy has meanwhile come again as round
        // 4.
        round++;
        for (auto& listener : object().getAllBelow<SpawnListener>(true))
            if (listener) listener->OnSpawn();
    }
    void go() {
        // A second call in the same round ends here; otherwise the copy would be parked twice and
        // handed to two callers.
        if (!std::exchange(isOut, false)) return;
        for (auto& listener : object().getAllBelow<SpawnListener>(true))
            if (listener) listener->OnDespawn();
        // The listeners run code of their own, so the object is looked at again before it is
        // parked.
        if (!object().alive()) return;
        object().setActive(false);
        object().setParent(nullptr, false); // which may end earlier
        parked[original].emplace_back(&object());
    }
    Task<> goLater(float delay) {
        const int now = round;
        co_await seconds(delay);
        if (now == round) go(); // otherwise it went and came again meanwhile
    }

private:
    Ref<Template> original;
    bool isOut = false;
    int round = 0;
};
DESCRIBE(SpawnedCopy) {}
} // namespace

Ref<SceneObject> SpawnPool::Spawn(Ref<Template> original, vec3 position, quat rotation, Ref<SceneObject> parent) {
    if (!original) return nullptr;
    std::vector<Ref<SceneObject>>& resting = parked[original];
    Ref<SceneObject> object;
    while (!object && !resting.empty()) { // some may have ended with their scene
        object = resting.back();
        resting.pop_back();
    }
    if (object) {
        object->setParent(parent, false);
        object->setPose(position, rotation);
        object->setActive(true);
    } else {
        object = World::instantiate(original, position, rotation, parent);
        object->add<SpawnedCopy>();
    }
    // Comes last, so that OnSpawn finds the object at its place and under its parent.
    object->get<SpawnedCopy>()->come(original);
    return object;
}

void SpawnPool::Preload(Ref<Template> original, int count) {
    // All of them are out before the first goes back. Spawned and despawned one by one, the same
    // copy would serve every turn of the loop.
    std::vector<Ref<SceneObject>> copies;
    for (int i = 0; i < count; i++) copies.push_back(Spawn(original, vec3(0), noRotation));
    for (const Ref<SceneObject>& copy : copies) Despawn(copy);
}

void SpawnPool::Despawn(Ref<SceneObject> object, float delay) {
    if (!object) return;
    Ref<SpawnedCopy> copy = object->get<SpawnedCopy>();
    if (copy && delay > 0)
        copy->goLater(delay).forget();
    else if (copy)
        copy->go();
    else
        World::destroy(object);
}
