// Scatters icons of an item round a point, one after the other. They begin without size: whoever takes them makes them
// grow and fly.
#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "engine/task/Task.h"

namespace Jorrin::JorrinFramework {
class ItemIconUIUpdater;

class UIGroupSpawner : public Component {
    COMPONENT(UIGroupSpawner, Component)
public:
    using Icons = std::vector<Ref<ItemIconUIUpdater>>;
    int numberOfObjects = 5; // also for those on their way

    // All places are in the world, as the screen's own are.
    Ref<ItemIconUIUpdater> SpawnUI(vec3 worldPosition);
    // `staggerDelay`: the seconds between two.
    void SpawnMultipleUIsDelay(vec3 centre, float staggerDelay, std::function<void(Ref<ItemIconUIUpdater>)> onSpawned);

    // Given, and not called by the game yet
    Icons SpawnMultipleUIs(vec3 centre); // at once

private:
    static constexpr float MIN_DISTANCE_BETWEEN_OBJECTS = 30;
    static constexpr int MAX_POSITION_ATTEMPTS = 50;

    Ref<ItemIconUIUpdater> SpawnNext(vec3 centre, std::vector<vec3>& used);
    Task<> SpawnAll(vec3 centre, float staggerDelay, std::function<void(Ref<ItemIconUIUpdater>)> onSpawned);
    vec3 ChoosePosition(vec3 centre, const std::vector<vec3>& used) const;

    Ref<Template> uiPrototype;
    Ref<SceneObject> targetCanvas; // distances are in its units
    float spreadRadius = 50;
};

} // namespace Jorrin::JorrinFramework
