// Copies of templates, and what lies below an object.
#pragma once
#include "engine/scene/Template.h"
#include "engine/scene/World.h"

namespace ExtensionsSceneObject {
// The object, or one of its components: Create<Popup>(template, root).
template<class T> Ref<T> as(Ref<SceneObject> copy) {
    if constexpr (std::is_same_v<T, SceneObject>)
        return copy;
    else
        return copy->get<T>();
}
// With the template's own pose, relative to the parent.
template<class T = SceneObject> Ref<T> Create(Ref<Template> original, Ref<SceneObject> parent = nullptr) {
    return as<T>(World::instantiate(original, parent));
}
template<class T = SceneObject>
Ref<T> Create(Ref<Template> original, vec3 position, quat rotation, Ref<SceneObject> parent = nullptr) {
    return as<T>(World::instantiate(original, position, rotation, parent));
}
// At the end of the frame; the last one goes first.
void DestroyChildren(Ref<SceneObject> object);
} // namespace ExtensionsSceneObject

namespace ExtensionsTransform {
using ExtensionsSceneObject::DestroyChildren;

// On the object, then on all below it, each with its own children first.
void RecursiveAction(Ref<SceneObject> t, const std::function<void(Ref<SceneObject>)>& action);
} // namespace ExtensionsTransform
