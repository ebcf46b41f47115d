// What gives a scene object its behaviour. Override the hooks you need; those you leave out cost nothing.
#pragma once
#include "engine/base/Event.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/task/Task.h"

class Component : public Object {
    DESCRIBE_COMMON(Component, void)
public:
    ~Component() override;
    virtual const ClassInfo& type() const { return classInfo(); }

    SceneObject& object() const { return *owner; }
    bool enabled() const { return _enabled; }
    void setEnabled(bool enabled);
    // Enabled, on an object that is active with all its parents.
    bool running() const { return isRunning; }
    std::string label() const override; // "/Yard/Stall.PetStand"

    // Short ways to the own object.
    template<class T> Ref<T> get() const { return owner->get<T>(); }
    Ref<SceneObject> find(std::string_view path) const { return owner->find(path); }

    // Calls an operation after some game seconds, or again and again; ends with the component.
    template<class T> TaskHandle callAfter(float delay, void (T::*operation)()) {
        return callLater(delay, 0, [self = Ref<T>(static_cast<T*>(this)), operation] { (*self.*operation)(); });
    }
    template<class T> TaskHandle callEvery(float interval, void (T::*operation)()) {
        return callLater(interval, interval,
                         [self = Ref<T>(static_cast<T*>(this)), operation] { (*self.*operation)(); });
    }

protected:
    virtual void onCreate() {}     // once, when the object is active for the first time
    virtual void onEnable() {}     // whenever it starts to run ...
    virtual void onDisable() {}    // ... and stops
    virtual void onFirstFrame() {} // once, before its first step or frame
    virtual void onStep(float dt) {}
    virtual void onFrame() {}
    virtual void onAfterFrame() {} // when everything has moved
    virtual void onDestroy() {}    // once, only after onCreate
    // At once when the object moves, or gets another parent or layer; once until somebody reads its matrix(). For who
    // mirrors it elsewhere: only note it here.
    virtual void onMove() {}
    virtual void onPause(bool paused) {}
    virtual void onFocus(bool focused) {}
    virtual void onQuit() {}

    // Which of the hooks that cost something a class overrides itself.
    enum HookBit : unsigned { FirstFrame = 1, Step = 2, Frame = 4, AfterFrame = 8, Application = 16, Move = 32 };

private:
    friend class SceneObject;
    friend class Lifecycle;
    template<class S> static constexpr unsigned ownHooks() { return 0; }
    TaskHandle callLater(float delay, float interval, std::function<void()> call);
    Task<> calls(float delay, float interval, std::function<void()> call);

    SceneObject* owner = nullptr;
    const ClassInfo* info = nullptr;
    bool _enabled = true;
    bool isCreated = false, isRunning = false, isStarted = false, isDying = false;
    uint32_t listIndex[3] = {~0u, ~0u, ~0u}; // in the lists of step, frame and after-frame hooks
    uint32_t waitingIndex = ~0u;             // among those before their first frame
};

// Finds the class that declares a hook, whatever else has its name.
template<class... A> struct HookOf {
    template<class C> static C* declaredBy(void (C::*hook)(A...));
};
// Private hooks of a base can't be reached here; its own description knows them.
#define OVERRIDES_HOOK_(S, hook, ...)                                                                                  \
    (requires { requires !std::is_same_v<decltype(HookOf<__VA_ARGS__>::declaredBy(&S::hook)), Component*>; })
#define COMPONENT(T, B)                                                                                                \
    static_assert(Described<B>, "the base of a component needs its own COMPONENT");                                    \
    DESCRIBED(T, B)                                                                                                    \
    template<class S> static constexpr unsigned ownHooks() {                                                           \
        return (OVERRIDES_HOOK_(S, onFirstFrame) ? Component::FirstFrame : 0) |                                        \
               (OVERRIDES_HOOK_(S, onStep, float) ? Component::Step : 0) |                                             \
               (OVERRIDES_HOOK_(S, onFrame) ? Component::Frame : 0) |                                                  \
               (OVERRIDES_HOOK_(S, onAfterFrame) ? Component::AfterFrame : 0) |                                        \
               (OVERRIDES_HOOK_(S, onPause, bool) ? Component::Application : 0) |                                      \
               (OVERRIDES_HOOK_(S, onFocus, bool) ? Component::Application : 0) |                                      \
               (OVERRIDES_HOOK_(S, onQuit) ? Component::Application : 0) |                                             \
               (OVERRIDES_HOOK_(S, onMove) ? Component::Move : 0);                                                     \
    }
