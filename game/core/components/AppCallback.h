// Lets plain objects hear what the engine tells components: frames, steps, pauses, the end, a new scene.
#pragma once
#include "engine/scene/Scenes.h"
#include "game/core/components/SingletonComponent.h"

// Its turn in a frame comes after that of ordinary components.
class AppCallback : public SingletonComponent<AppCallback> {
    COMPONENT(AppCallback, SingletonComponent<AppCallback>)
public:
    Event<> EventUpdate;
    Event<> EventLateUpdate;
    Event<> EventFixedUpdate;
    Event<bool> EventApplicationPause;
    Event<bool> EventApplicationFocus;
    Event<> EventApplicationQuit;                                      // Instance() gives none by then
    Event<const SceneInfo&, const SceneInfo&> EventActiveSceneChanged; // previous, new

protected:
    void onCreate() override;
    void onDestroy() override {} // the next Instance() makes a new one
    void onFrame() override { EventUpdate(); }
    void onAfterFrame() override { EventLateUpdate(); }
    void onStep(float) override { EventFixedUpdate(); }
    void onPause(bool paused) override { EventApplicationPause(paused); }
    void onFocus(bool focused) override { EventApplicationFocus(focused); }
    void onQuit() override;
    virtual void OnEventActiveSceneChanged(const SceneInfo& previous, const SceneInfo& current);
};

// Runs its ticks after the ordinary components of the frame, in the order of enabling.
class ComponentBase : public Component {
    COMPONENT(ComponentBase, Component)
public:
    // Given, and not called by the game yet
    Ref<SceneObject> TransformCached() const { return &object(); }
    Ref<SceneObject> SceneObjectCached() const { return &object(); }

protected:
    void onEnable() override; // classes that override these call them first
    void onDisable() override;
    virtual void Tick() {}
    virtual void LateTick() {}
    virtual void FixedTick() {}
};
