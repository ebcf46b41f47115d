/*
 * Makes copies of templates, destroys, switches and orders children, and copies poses between
 * objects. The forms of Create here end in the templates of ExtensionsSceneObject.h, and sorting
 * by name goes through Sort. What changes several children works on a copy of the child list, from
 * the last to the first.
 */
#include "game/core/extensions/ExtensionsTransform.h"

#include "engine/render/world/Renderer.h"

Ref<SceneObject> ExtensionsSceneObject::Create(Ref<Template> original, Ref<SceneObject> parent,
                                               bool worldPositionStays) {
    if (!worldPositionStays) return Create(original, parent);
    // Made without a parent first, so the copy has its place in the world before it is attached.
    Ref<SceneObject> copy = Create(original);
    copy->setParent(parent);
    return copy;
}
Ref<SceneObject> ExtensionsSceneObject::CreateRelative(Ref<Template> original, vec3 offset) {
    // Only the place is shifted, the rotation is the template's own: one at (1, 0, 0) with an
    // offset of (0, 2, 0) gives a copy at (1, 2, 0), without a parent.
    const SceneObject& own = original->prototype();
    return Create(original, own.localPosition() + offset, own.localRotation());
}
Ref<SceneObject> ExtensionsSceneObject::CreateRelativeLocal(Ref<Template> original, Ref<SceneObject> parent) {
    return Create(original, parent);
}

void ExtensionsSceneObject::DestroyChildrenImmediate(Ref<SceneObject> object) {
    auto children = object->children(); // their goodbyes may change the list
    for (size_t i = children.size(); i-- > 0;) World::destroyNow(children[i]);
}
void ExtensionsSceneObject::SetActiveChildren(Ref<SceneObject> object, bool isActive) {
    // The copied list keeps the loop's indices valid if a child's reaction to the switch changes
    // the real one; entries that are empty at their turn are skipped.
    auto children = object->children();
    for (size_t i = children.size(); i-- > 0;)
        if (children[i]) children[i]->setActive(isActive);
}
void ExtensionsSceneObject::SetLayerRecursively(Ref<SceneObject> object, int layerNumber) {
    object->setLayerBelow(layerNumber);
}
Bounds ExtensionsSceneObject::GetRendererBounds(Ref<SceneObject> object) {
    Bounds bounds = Renderer::boundsBelow(*object);
    if (bounds.empty()) bounds.add(object->position());
    return bounds;
}
void ExtensionsSceneObject::TryRemove(Ref<SceneObject> object) { World::destroyNow(object); }

void ExtensionsTransform::SortAlphabetically(Ref<SceneObject> t) {
    Sort(t, [](Ref<SceneObject> child) { return child->name(); });
}
void ExtensionsTransform::Clone(Ref<SceneObject> t, Ref<SceneObject> target) {
    // Place and rotation are taken in the world but the scale is local, so under parents of
    // different scale the two may still differ in size.
    t->setPose(target->position(), target->rotation());
    t->setLocalScale(target->localScale());
}
