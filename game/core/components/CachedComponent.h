// Components whose object also goes by other names. Objects remember where they have what they are asked for, so there
// is no cache to look after.
#pragma once
#include "engine/scene/Component.h"

class Rect;

class CachedComponent : public Component {
    COMPONENT(CachedComponent, Component)
public:
    // Given, and not called by the game yet
    Ref<SceneObject> transformCached() const { return &object(); }
    Ref<SceneObject> sceneObjectCached() const { return &object(); }
};

class UICachedComponent : public Component {
    COMPONENT(UICachedComponent, Component)
public:
    Ref<Rect> rectTransformCached() const; // none outside the interface

    // Given, and not called by the game yet
    Ref<SceneObject> sceneObjectCached() const { return &object(); }
};

class CachedComponentAll : public UICachedComponent {
    COMPONENT(CachedComponentAll, UICachedComponent)
public:
    // Given, and not called by the game yet
    Ref<SceneObject> transformCached() const { return &object(); }
};

// Looks around itself.
class CachedComponentLookup : public CachedComponent {
    COMPONENT(CachedComponentLookup, CachedComponent)
public:
    // Given, and not called by the game yet
    template<class T> Ref<T> GetCachedComponent() const { return object().get<T>(); }
    template<class T> Ref<T> GetCachedComponentInParent() const { return object().getAbove<T>(); }
    template<class T> Ref<T> GetCachedComponentInChildren() const { return object().getBelow<T>(); }
};
