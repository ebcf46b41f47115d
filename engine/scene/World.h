// All that lives in the loaded scenes: looking things up, making copies of templates, ending things.
#pragma once
#include "engine/scene/Component.h"

class Template;

namespace World {
// Copies a template. Its hooks for creation run inside the call when it is active; its first frame comes later.
Ref<SceneObject> instantiate(Ref<Template> original, Ref<SceneObject> parent = nullptr); // with the template's own pose
Ref<SceneObject> instantiate(Ref<Template> original, vec3 position, quat rotation, Ref<SceneObject> parent = nullptr);
Ref<SceneObject> copy(Ref<SceneObject> living, Ref<SceneObject> parent = nullptr);

// References, look-ups and the parent forget an object or component at once; its hooks and its memory end with the
// frame.
void destroy(Ref<Object> objectOrComponent);
// The hooks run inside the call.
void destroyNow(Ref<Object> objectOrComponent);

// The top objects of the scene, then those that survive scene changes.
std::vector<Ref<SceneObject>> roots();
Ref<SceneObject> findByTag(std::string_view tag);
template<class T> Ref<T> findByTag(std::string_view tag) { // its component
    const Ref<SceneObject> found = findByTag(tag);
    return found ? found->get<T>() : nullptr;
}
Ref<SceneObject> find(std::string_view path); // "/Yard/Stalls"

std::vector<Ref<Component>> findAllOf(ClassCast& cast, bool withInactive, bool firstOnly);
// The first in the loaded scenes, or all. Looks at everything: not for each frame.
template<class T> std::vector<Ref<T>> findAll(bool withInactive = false, bool firstOnly = false) {
    static ClassCast cast{[](Object* o) -> void* { return dynamic_cast<T*>(o); }, {}};
    std::vector<Ref<T>> result;
    for (auto& component : findAllOf(cast, withInactive, firstOnly))
        result.emplace_back(static_cast<T*>(cast(component.get())), component.handle());
    return result;
}
template<class T> Ref<T> find(bool withInactive = false) {
    auto found = findAll<T>(withInactive, true);
    return found.empty() ? Ref<T>() : found[0];
}

Component* runningOf(const ClassInfo& type);
// For classes that a scene has one of at most: found at once while it runs. Of several, the one switched on last.
template<Described T> Ref<T> running() { return static_cast<T*>(runningOf(T::classInfo())); }
} // namespace World
