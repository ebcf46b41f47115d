/*
 * Scatters a batch of icons at random points of the target canvas. Both batch calls go through
 * SpawnNext, which chooses a place, notes it in the batch's own list and creates the icon there.
 * As that list belongs to one batch, icons of two batches may overlap. The immediate call returns
 * its icons, while the delayed one runs as a routine and hands each over through the callback.
 */
#include "game/toolkit/ui/UIGroupSpawner.h"

#include "engine/scene/World.h"
#include "engine/tween/TweenSteps.h"
#include "game/toolkit/ui/ItemIconUIUpdater.h"

namespace Jorrin::JorrinFramework {

DESCRIBE(UIGroupSpawner) {
    NEEDED(uiPrototype, targetCanvas)
    FIELDS(numberOfObjects, spreadRadius)
}

UIGroupSpawner::Icons UIGroupSpawner::SpawnMultipleUIs(vec3 centre) {
    Icons icons;
    std::vector<vec3> used;
    for (int i = 0; i < numberOfObjects; i++) icons.push_back(SpawnNext(centre, used));
    return icons;
}

void UIGroupSpawner::SpawnMultipleUIsDelay(vec3 centre, float staggerDelay,
                                           std::function<void(Ref<ItemIconUIUpdater>)> onSpawned) {
    routine(SpawnAll(centre, staggerDelay, std::move(onSpawned)));
}

Task<> UIGroupSpawner::SpawnAll(vec3 centre, float staggerDelay,
                                std::function<void(Ref<ItemIconUIUpdater>)> onSpawned) {
    std::vector<vec3> used;
    for (int i = 0; i < numberOfObjects; i++) {
        // An icon without an ItemIconUIUpdater is not reported, yet its place stays taken and the
        // pause still follows.
        if (Ref<ItemIconUIUpdater> icon = SpawnNext(centre, used); icon && onSpawned) onSpawned(icon);
        co_await seconds(staggerDelay);
    }
}

Ref<ItemIconUIUpdater> UIGroupSpawner::SpawnNext(vec3 centre, std::vector<vec3>& used) {
    // The place is chosen before it joins the list, so it is not measured against itself.
    used.push_back(ChoosePosition(targetCanvas->toLocal(centre), used));
    return SpawnUI(targetCanvas->toWorld(used.back()));
}

// Apart from the others, unless there is no room left.
vec3 UIGroupSpawner::ChoosePosition(vec3 centre, const std::vector<vec3>& used) const {
    vec3 position;
    // The first icon meets an empty list and takes its first place. When every attempt fails, the
    // last one stands.
    for (int attempt = 0; attempt < MAX_POSITION_ATTEMPTS; attempt++) {
        position = centre + vec3(effectRandom.inDisc() * spreadRadius, 0);
        if (std::ranges::all_of(
                used, [&](vec3 other) { return glm::distance(position, other) >= MIN_DISTANCE_BETWEEN_OBJECTS; }))
            break;
    }
    return position;
}

Ref<ItemIconUIUpdater> UIGroupSpawner::SpawnUI(vec3 worldPosition) {
    Ref<SceneObject> icon = World::instantiate(uiPrototype, targetCanvas);
    icon->setPosition(worldPosition);
    icon->setLocalScale(vec3(0));
    return icon->get<ItemIconUIUpdater>();
}

} // namespace Jorrin::JorrinFramework
