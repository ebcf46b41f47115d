// A component that there is one of in its scene. Unlike a SingletonComponent it is never made on demand, and it goes
// with its scene.
//
//   class IslandDataManager : public Jorrin::JorrinFramework::Singleton<IslandDataManager> {
//       COMPONENT(IslandDataManager, Singleton<IslandDataManager>)
#pragma once
#include "engine/scene/World.h"

namespace Jorrin::JorrinFramework {

template<class T> class Singleton : public Component {
    COMPONENT(Singleton, Component)
public:
    static Ref<T> Instance() { return instance; } // none before it is created, and after its end

protected:
    // Classes that override it call it first. A second one destroys its whole object.
    void onCreate() override {
        if (!instance)
            instance = static_cast<T*>(this);
        else if (instance.handle() != handle())
            World::destroy(&object());
    }
    bool isInstance() const { return instance.handle() == handle(); }

private:
    inline static Ref<T> instance;
};
template<class T> const ClassInfo& Singleton<T>::classInfo() {
    return buildClassInfo<Singleton, Component>(&Singleton::describe, ownHooks<Singleton>());
}
template<class T> void Singleton<T>::describe(ClassBuilder<Singleton>&) {}

} // namespace Jorrin::JorrinFramework
