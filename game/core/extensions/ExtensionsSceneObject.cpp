/*
 * Destroys an object's direct children from last to first, and walks a tree of objects with each
 * parent before its children.
 */
#include "game/core/extensions/ExtensionsSceneObject.h"

void ExtensionsSceneObject::DestroyChildren(Ref<SceneObject> object) {
    for (size_t i = object->childCount(); i-- > 0;) World::destroy(object->child(i));
}
void ExtensionsTransform::RecursiveAction(Ref<SceneObject> t, const std::function<void(Ref<SceneObject>)>& action) {
    // Comes before the check, so a walk started on an empty reference still calls the action once,
    // with that empty reference.
    action(t);
    if (!t) return;
    for (auto& child : t->children())
        if (child) RecursiveAction(child, action);
}
