// What a world to dig in could also have: things that hide when nobody sees them, labels that follow a place, treasure
// that only a detector shows, and a button to hold.
#pragma once
#include "engine/physics/RangeDetector.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/Renderer.h"
#include "engine/ui/Rect.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Text.h"
#include "engine/ui/pointer/PointerEvent.h"
#include "game/dig/buried/UndergroundItemSpawner.h"

class VisibilityCuller : public Component {
    COMPONENT(VisibilityCuller, Component)
    void onFrame() override;
    bool IsVisible(vec3 eye) const;

    std::vector<Ref<SceneObject>> objectsToToggle;
    float checkInterval = 0.1f; // seconds
    LayerMask occlusionMask{~0u};
    bool enableAlwaysVisibleDistance = true;
    float alwaysVisibleDistance = 5; // metres
    float timer = 0;
    bool currentVisibilityState = true;
};

// Hides when its place is behind the eye, and stays hidden until somebody shows it.
class WorldToScreenUIFollower : public Component {
    COMPONENT(WorldToScreenUIFollower, Component)
    void onAfterFrame() override;

    Ref<SceneObject> targetWorldObject;
    vec3 worldOffset{0, 1, 0};
    Ref<Camera> mainCamera; // the player's when not given
};

class OcclusionItem : public Component {
    COMPONENT(OcclusionItem, Component)
public:
    void Init(Ref<RangeDetector> seeing) { detector = seeing; }

private:
    void onCreate() override;
    void onAfterFrame() override;

    std::vector<Ref<SceneObject>> visualObjects;
    Ref<RangeDetector> detector; // it shows only while this one has it in range
};

// Hands its detector to all that a round has buried.
class OcclusionService : public Component {
    COMPONENT(OcclusionService, Component)
    void onCreate() override;
    void OnSpawned() const;

    bool useOcclusion = true;
    Ref<UndergroundItemSpawner> _spawner;
    Ref<RangeDetector> colliderDetector;
};

class HoldToUnlockUI : public Component, public PointerDownHandler, public PointerUpHandler {
    COMPONENT(HoldToUnlockUI, Component)
public:
    void Initialize(float seconds, std::function<void()> onUnlockComplete);

private:
    void onPointerDown(const PointerEvent&) override;
    void onPointerUp(const PointerEvent&) override;
    void onFrame() override;
    void Show(float alpha, float circle); // within half a second

    Ref<Image> buttonIcon, progressCircle;
    Ref<Text> unlockText;
    float holdDuration = 2; // seconds
    float holdTimer = 0;
    bool isHolding = false, unlocked = false;
    std::function<void()> OnUnlockComplete;
};
