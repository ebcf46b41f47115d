// Scatters icons of an item round a point, one after the other. They begin without size: whoever takes them makes them
// grow and fly.
#pragma once
#include "engine/scene/Template.h"
#include "engine/task/Task.h"
#include "game/toolkit/ui/ItemIconUIUpdater.h"

namespace Jorrin::JorrinFramework {

class UIGroupSpawner : public Component {
    COMPONENT(UIGroupSpawner, Component)
public:
    int numberOfObjects = 5; // also for those on their way
    // `centre` is a place on the screen; `staggerDelay` the seconds between two.
    void SpawnMultipleUIsDelay(vec3 centre, float staggerDelay, std::function<void(Ref<ItemIconUIUpdater>)> onSpawned);

private:
    static constexpr float MIN_DISTANCE_BETWEEN_OBJECTS = 30;
    static constexpr int MAX_POSITION_ATTEMPTS = 50;

    Task<> SpawnAll(vec3 centre, float staggerDelay, std::function<void(Ref<ItemIconUIUpdater>)> onSpawned);
    vec3 ChoosePosition(vec3 centre, const std::vector<vec3>& used) const;
    Ref<ItemIconUIUpdater> SpawnUI(vec3 position);

    Ref<Template> uiPrototype;
    Ref<SceneObject> targetCanvas; // all distances are in its units
    float spreadRadius = 50;
};

} // namespace Jorrin::JorrinFramework
