// A component that there is only one of: found in the scene or made on first use.
//
//   class AudioManager : public SingletonComponent<AudioManager> {
//       COMPONENT(AudioManager, SingletonComponent<AudioManager>)
//   ...
//   if (auto audio = AudioManager::Instance()) audio->Play(click);
#pragma once
#include "engine/scene/World.h"

class Rect;

template<class T> class SingletonComponent : public Component {
    COMPONENT(SingletonComponent, Component)
public:
    // None once the only one has ended, until another scene brings a new one; and none while the game quits.
    static Ref<T> Instance() {
        if (s_applicationIsQuitting || s_isDestroyed || isEnding()) return {};
        if (!s_instance) s_instance = World::find<T>();
        if (!s_instance) Instantiate();
        return s_instance;
    }
    static bool hasInstance() { return bool(s_instance); }
    static bool IsDestroyed() { return s_isDestroyed; }

protected:
    // Classes that live in one scene answer false. They must stand in each scene that needs them.
    virtual bool keepAcrossScenes() const { return true; }

    // Classes that override these call them first. A second one destroys its whole object.
    void onCreate() override {
        if (!s_instance) {
            s_isDestroyed = false;
            s_instance = static_cast<T*>(this);
            if (keepAcrossScenes()) object().keepAcrossScenes();
        } else if (s_instance.handle() != handle())
            World::destroy(&object());
    }
    void onDestroy() override {
        if (s_instance.handle() != handle()) return;
        s_instance = nullptr;
        s_isDestroyed = true;
    }
    void onQuit() override {
        s_instance = nullptr;
        s_isDestroyed = s_applicationIsQuitting = true;
    }

private:
    static void Instantiate() { s_instance = SceneObject::create(T::classInfo().name)->template add<T>(); }
    // Somebody destroyed it in this frame, and its last hook is still to come.
    static bool isEnding() {
        return !s_instance && s_instance.handle().slot && HandleTable::readable(s_instance.handle());
    }

    inline static Ref<T> s_instance;
    inline static bool s_applicationIsQuitting = false;
    inline static bool s_isDestroyed = false;
};
template<class T> const ClassInfo& SingletonComponent<T>::classInfo() {
    return buildClassInfo<SingletonComponent, Component>(&SingletonComponent::describe, ownHooks<SingletonComponent>());
}
template<class T> void SingletonComponent<T>::describe(ClassBuilder<SingletonComponent>&) {}

// The same for elements of the interface.
// Given, and not called by the game yet
template<class T> class UISingletonComponent : public SingletonComponent<T> {
public:
    static Ref<T> instance() { return SingletonComponent<T>::Instance(); }
    static bool isDestroyed() { return SingletonComponent<T>::IsDestroyed(); }
    Ref<Rect> rectTransformCached() const { return this->template get<Rect>(); }
};
