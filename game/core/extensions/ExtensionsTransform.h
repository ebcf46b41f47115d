// The rest of what scene objects can be asked for: copies, children, single coordinates.
// Given, and not called by the game yet
#pragma once
#include "game/core/extensions/ExtensionsSceneObject.h"

namespace ExtensionsSceneObject {
// With the template's own pose in the world, when it is to stay.
Ref<SceneObject> Create(Ref<Template> original, Ref<SceneObject> parent, bool worldPositionStays);
Ref<SceneObject> CreateRelative(Ref<Template> original, vec3 offset); // from the template's place
Ref<SceneObject> CreateRelativeLocal(Ref<Template> original, Ref<SceneObject> parent);

// The children's own hooks run inside the call. The last one goes first.
void DestroyChildrenImmediate(Ref<SceneObject> object);
void SetActiveChildren(Ref<SceneObject> object, bool isActive);
void SetLayerRecursively(Ref<SceneObject> object, int layerNumber);
Bounds GetRendererBounds(Ref<SceneObject> object); // of all that is seen, inactive ones too; else just its place
void TryRemove(Ref<SceneObject> object);           // inside the call, if it exists
template<class T> void RemoveComponent(Ref<SceneObject> object) { World::destroy(object->get<T>()); }
template<class T> void RemoveComponents(Ref<SceneObject> object) {
    auto all = object->getAll<T>();
    for (size_t i = all.size(); i-- > 0;) World::destroy(all[i]);
}
} // namespace ExtensionsSceneObject

namespace ExtensionsComponent {
// Objects remember where they have what they are asked for, so there is no cache to look after.
using WeakSceneObjectRef = Ref<SceneObject>;
template<class T> Ref<T> GetCachedComponent(Ref<SceneObject> object) { return object ? object->get<T>() : Ref<T>(); }
inline void ClearComponentCache(const Ref<SceneObject>&) {}
inline void ClearAllComponentCache() {}
} // namespace ExtensionsComponent

namespace ExtensionsTransform {
using ExtensionsSceneObject::DestroyChildrenImmediate, ExtensionsSceneObject::SetActiveChildren;
using ExtensionsSceneObject::TryRemove;

// SetX(object, x), SetXY(object, x, y) ... change the coordinates they name.
#define COORDINATES(Name, get, set, op)                                                                                \
    inline void Name(Ref<SceneObject> t, std::optional<float> x, std::optional<float> y, std::optional<float> z) {     \
        vec3 v = t->get();                                                                                             \
        if (x) v.x op* x;                                                                                              \
        if (y) v.y op* y;                                                                                              \
        if (z) v.z op* z;                                                                                              \
        t->set(v);                                                                                                     \
    }                                                                                                                  \
    inline void Name##X(Ref<SceneObject> t, float x) { Name(t, x, {}, {}); }                                           \
    inline void Name##Y(Ref<SceneObject> t, float y) { Name(t, {}, y, {}); }                                           \
    inline void Name##Z(Ref<SceneObject> t, float z) { Name(t, {}, {}, z); }                                           \
    inline void Name##XY(Ref<SceneObject> t, float x, float y) { Name(t, x, y, {}); }                                  \
    inline void Name##XZ(Ref<SceneObject> t, float x, float z) { Name(t, x, {}, z); }                                  \
    inline void Name##YZ(Ref<SceneObject> t, float y, float z) { Name(t, {}, y, z); }
COORDINATES(Set, position, setPosition, =)
COORDINATES(SetLocal, localPosition, setLocalPosition, =)
COORDINATES(Translate, position, setPosition, +=)
COORDINATES(TranslateLocal, localPosition, setLocalPosition, +=)
COORDINATES(SetScale, localScale, setLocalScale, =)
COORDINATES(ScaleBy, localScale, setLocalScale, *=)
COORDINATES(SetRotation, euler, setEuler, =) // degrees
COORDINATES(SetLocalRotation, localEuler, setLocalEuler, =)
#undef COORDINATES
inline void SetXYZ(Ref<SceneObject> t, float x, float y, float z) { t->setPosition({x, y, z}); }
inline void SetLocalXYZ(Ref<SceneObject> t, float x, float y, float z) { t->setLocalPosition({x, y, z}); }
inline void TranslateXYZ(Ref<SceneObject> t, float x, float y, float z) { Translate(t, x, y, z); }
inline void TranslateLocalXYZ(Ref<SceneObject> t, float x, float y, float z) { TranslateLocal(t, x, y, z); }
inline void SetScale(Ref<SceneObject> t, float scale) { t->setLocalScale(vec3(scale)); }
inline void SetScaleXY(Ref<SceneObject> t, float xy) { SetScaleXY(t, xy, xy); }
inline void ScaleByXY(Ref<SceneObject> t, float r) { ScaleByXY(t, r, r); }
inline void ScaleByXZ(Ref<SceneObject> t, float r) { ScaleByXZ(t, r, r); }
inline void ScaleByYZ(Ref<SceneObject> t, float r) { ScaleByYZ(t, r, r); }
// These two set the scale, whatever it was.
inline void ScaleByXYZ(Ref<SceneObject> t, float x, float y, float z) { t->setLocalScale({x, y, z}); }
inline void ScaleByXYZ(Ref<SceneObject> t, float r) { t->setLocalScale(vec3(r)); }

// The place with the third coordinate at 0.
inline vec3 XY(Ref<SceneObject> t) { return t->position() * vec3(1, 1, 0); }
inline vec3 XZ(Ref<SceneObject> t) { return t->position() * vec3(1, 0, 1); }
inline vec3 YZ(Ref<SceneObject> t) { return t->position() * vec3(0, 1, 1); }
// Round the own axes, in degrees.
inline void RotateAroundX(Ref<SceneObject> t, float angle) { t->turn({angle, 0, 0}); }
inline void RotateAroundY(Ref<SceneObject> t, float angle) { t->turn({0, angle, 0}); }
inline void RotateAroundZ(Ref<SceneObject> t, float angle) { t->turn({0, 0, angle}); }
inline float EulersAngleX(Ref<SceneObject> t) { return t->euler().x; } // 0 to 360
inline float EulersAngleY(Ref<SceneObject> t) { return t->euler().y; }
inline float EulersAngleZ(Ref<SceneObject> t) { return t->euler().z; }

inline std::vector<Ref<SceneObject>> GetChildren(Ref<SceneObject> t) { return t->children(); }
// Puts the children into the order of their keys; equal ones stay as they are.
template<class Key> void Sort(Ref<SceneObject> t, Key sortFunction) {
    auto children = t->children();
    std::ranges::stable_sort(children, {}, [&](auto& child) { return sortFunction(child); });
    for (size_t i = 0; i < children.size(); i++) children[i]->setSiblingIndex(i);
}
void SortAlphabetically(Ref<SceneObject> t);
template<class T> void RecursiveAction(Ref<SceneObject> t, const std::function<void(Ref<T>)>& action) {
    RecursiveAction(t, [&](Ref<SceneObject> each) { action(each->get<T>()); });
}
void Clone(Ref<SceneObject> t, Ref<SceneObject> target); // place, rotation and scale of the target
inline void ClonePosition(Ref<SceneObject> t, Ref<SceneObject> target) { t->setPosition(target->position()); }
} // namespace ExtensionsTransform
