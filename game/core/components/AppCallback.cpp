/*
 * Passes the engine's hooks on as events, and ties ComponentBase to three of them: enabling adds
 * its ticks to the one AppCallback, and disabling takes them off again.
 */
#include "game/core/components/AppCallback.h"

DESCRIBE(AppCallback) { d.order(100); }
DESCRIBE(ComponentBase) {}

void AppCallback::onCreate() {
    SingletonComponent::onCreate();
    Scenes::activeChanged.add(this, &AppCallback::OnEventActiveSceneChanged);
}

void AppCallback::onQuit() {
    SingletonComponent::onQuit();
    EventApplicationQuit();
}

void AppCallback::OnEventActiveSceneChanged(const SceneInfo& previous, const SceneInfo& current) {
    EventActiveSceneChanged(previous, current);
}

void ComponentBase::onEnable() {
    Ref<AppCallback> app = AppCallback::Instance();
    if (!app) return;
    app->EventUpdate.add(this, &ComponentBase::Tick);
    app->EventLateUpdate.add(this, &ComponentBase::LateTick);
    app->EventFixedUpdate.add(this, &ComponentBase::FixedTick);
}

void ComponentBase::onDisable() {
    // Instance() alone could make a new AppCallback just to unsubscribe from it, so whether there
    // is one is asked first.
    if (AppCallback::IsDestroyed() || !AppCallback::hasInstance()) return;
    Ref<AppCallback> app = AppCallback::Instance();
    app->EventUpdate.remove(this, &ComponentBase::Tick);
    app->EventLateUpdate.remove(this, &ComponentBase::LateTick);
    app->EventFixedUpdate.remove(this, &ComponentBase::FixedTick);
}
