/*
 * Runs five small components for a scene to dig in. Two of them switch other objects on and off:
 * one by testing the view from the camera at intervals, the other by asking a detector after each
 * frame. The detector reaches the buried items through a service that waits for the spawner to
 * finish, so an item has none before that. The label and the hold button work alone, the button
 * from pointer events and a timer.
 */
#include "game/dig/place/DigSceneParts.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/physics/Physics.h"
#include "engine/scene/World.h"
#include "engine/tween/TweenSteps.h"
#include "engine/ui/UiTweens.h"

DESCRIBE(VisibilityCuller) {
    FIELDS(objectsToToggle, checkInterval, occlusionMask, enableAlwaysVisibleDistance, alwaysVisibleDistance)
}
DESCRIBE(WorldToScreenUIFollower) { FIELDS(targetWorldObject, worldOffset, mainCamera) }
DESCRIBE(OcclusionItem) { FIELDS(visualObjects, detector) }
DESCRIBE(OcclusionService) { FIELDS(useOcclusion, _spawner, colliderDetector) }
DESCRIBE(HoldToUnlockUI) {
    NEEDED(buttonIcon, progressCircle, unlockText)
    FIELDS(holdDuration)
}

// The timer keeps running while there is no camera, so the check comes in the first frame that has
// one again. Objects are touched only when the result changes; since the state starts as visible,
// a first check that sees it sets nothing.
void VisibilityCuller::onFrame() {
    timer += gameClock.deltaTime;
    Ref<Camera> camera = Camera::main();
    if (timer < checkInterval || !camera || !get<Renderer>()) return;
    timer = 0;
    const bool isVisible = IsVisible(camera->object().position());
    if (std::exchange(currentVisibilityState, isVisible) == isVisible) return;
    for (const Ref<SceneObject>& object : objectsToToggle)
        if (object) object->setActive(currentVisibilityState);
}

// Goes from the cheapest test to the dearest: distance, the camera's view, then a ray. The ray
// ends at the middle of the bounds, so nothing behind that counts as cover, nor does a hit on a
// part of this object.
bool VisibilityCuller::IsVisible(vec3 eye) const {
    const Bounds bounds = get<Renderer>()->bounds();
    const vec3 way = bounds.center() - eye;
    const float distance = glm::length(way);
    if (enableAlwaysVisibleDistance && distance <= alwaysVisibleDistance) return true;
    if (!Camera::main()->sees(bounds)) return false;
    const CastHit hit = Physics::castRay(eye, normalized(way), distance, occlusionMask);
    return !hit || hit.object->isBelow(object());
}

void WorldToScreenUIFollower::onAfterFrame() {
    Ref<Camera> camera = mainCamera ? mainCamera : Camera::main();
    if (!camera) return;
    const vec3 place = targetWorldObject ? camera->toScreen(targetWorldObject->position() + worldOffset) : vec3(-1);
    object().setActive(place.z >= 0);
    if (place.z >= 0) object().setPosition({place.x, place.y, 0});
}

void OcclusionItem::onCreate() {
    if (!get<Collider>()) logError("OcclusionItem: Collider component is missing.");
    if (visualObjects.empty()) logWarning("OcclusionItem: No visual objects are assigned.");
}

// Without a detector the visuals stay as they are, which is also what happens when the service has
// occlusion switched off.
void OcclusionItem::onAfterFrame() {
    if (!detector) return;
    for (const Ref<SceneObject>& visual : visualObjects)
        if (visual) visual->setActive(detector->contains(get<Collider>()));
}

void OcclusionService::onCreate() {
    if (!_spawner) _spawner = World::find<UndergroundItemSpawner>();
    if (!colliderDetector) colliderDetector = World::find<RangeDetector>();
    if (!_spawner) return logError("OcclusionService: UndergroundItemSpawner reference is missing.");
    if (!colliderDetector) logError("OcclusionService: ColliderDetector reference is missing.");
    _spawner->OnSpawnCompleted.add(this, &Self::OnSpawned);
}

void OcclusionService::OnSpawned() const {
    if (!useOcclusion || !colliderDetector) return;
    for (const Ref<SceneObject>& object : _spawner->SpawnedItems())
        if (Ref<OcclusionItem> item = object ? object->get<OcclusionItem>() : nullptr) item->Init(colliderDetector);
}

void HoldToUnlockUI::Initialize(float seconds, std::function<void()> onUnlockComplete) {
    holdDuration = seconds;
    OnUnlockComplete = std::move(onUnlockComplete);
}

void HoldToUnlockUI::Show(float alpha, float circle) {
    constexpr float time = 0.5f; // seconds
    tween(fadeTo(buttonIcon, alpha, time)).endWith(this);
    tween(fadeTo(unlockText, alpha, time)).endWith(this);
    tween(scaleTo(&progressCircle->object(), circle, time)).endWith(this);
}

void HoldToUnlockUI::onPointerDown(const PointerEvent&) {
    if (unlocked) return;
    isHolding = true;
    progressCircle->setFillAmount(holdTimer = 0);
    Show(0, 1.5f);
}

void HoldToUnlockUI::onPointerUp(const PointerEvent&) {
    if (unlocked) return;
    isHolding = false;
    progressCircle->setFillAmount(holdTimer = 0);
    Show(1, 1);
}

// After 0.5 of 2 seconds the circle is filled to 0.25. Letting go earlier starts again from zero.
// Once unlocked, all three handlers return at once, so the callback runs a single time and the
// faded look stays.
void HoldToUnlockUI::onFrame() {
    if (!isHolding || unlocked) return;
    holdTimer += gameClock.deltaTime;
    progressCircle->setFillAmount(holdTimer / holdDuration);
    unlocked = holdTimer >= holdDuration;
    if (unlocked && OnUnlockComplete) OnUnlockComplete();
}
