#include "game/toolkit/ui/UIGroupSpawner.h"

#include "engine/scene/World.h"
#include "engine/tween/TweenSteps.h"

namespace Jorrin::JorrinFramework {

DESCRIBE(UIGroupSpawner) {
    NEEDED(uiPrototype, targetCanvas)
    FIELDS(numberOfObjects, spreadRadius)
}

void UIGroupSpawner::SpawnMultipleUIsDelay(vec3 centre, float staggerDelay,
                                           std::function<void(Ref<ItemIconUIUpdater>)> onSpawned) {
    routine(SpawnAll(targetCanvas->toLocal(centre), staggerDelay, std::move(onSpawned)));
}

Task<> UIGroupSpawner::SpawnAll(vec3 centre, float staggerDelay,
                                std::function<void(Ref<ItemIconUIUpdater>)> onSpawned) {
    std::vector<vec3> used;
    for (int i = 0; i < numberOfObjects; i++) {
        used.push_back(ChoosePosition(centre, used));
        if (Ref<ItemIconUIUpdater> icon = SpawnUI(used.back()); icon && onSpawned) onSpawned(icon);
        co_await seconds(staggerDelay);
    }
}

// Apart from the others, unless there is no room left.
vec3 UIGroupSpawner::ChoosePosition(vec3 centre, const std::vector<vec3>& used) const {
    vec3 position;
    for (int attempt = 0; attempt < MAX_POSITION_ATTEMPTS; attempt++) {
        position = centre + vec3(effectRandom.inDisc() * spreadRadius, 0);
        if (std::ranges::all_of(
                used, [&](vec3 other) { return glm::distance(position, other) >= MIN_DISTANCE_BETWEEN_OBJECTS; }))
            break;
    }
    return position;
}

Ref<ItemIconUIUpdater> UIGroupSpawner::SpawnUI(vec3 position) {
    Ref<SceneObject> icon = World::instantiate(uiPrototype, targetCanvas);
    icon->setLocalPosition(position);
    icon->setLocalScale(vec3(0));
    return icon->get<ItemIconUIUpdater>();
}

} // namespace Jorrin::JorrinFramework
