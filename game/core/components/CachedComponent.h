// What most of the game's components are made from.
#pragma once
#include <map>

#include "engine/scene/Component.h"
#include "engine/ui/Rect.h"

class CachedComponent : public Component {
    COMPONENT(CachedComponent, Component)
public:
    Ref<SceneObject> transformCached() const { return &object(); }
    Ref<SceneObject> sceneObjectCached() const { return &object(); }
};

class UICachedComponent : public Component {
    COMPONENT(UICachedComponent, Component)
public:
    Ref<Rect> rectTransformCached() const; // none outside the interface
    Ref<SceneObject> sceneObjectCached() const { return &object(); }

private:
    mutable Ref<Rect> _rectTransform;
};

class CachedComponentAll : public UICachedComponent {
    COMPONENT(CachedComponentAll, UICachedComponent)
public:
    Ref<SceneObject> transformCached() const { return &object(); }
};

// Remembers what it found around it; what was destroyed or missing is looked for again.
class CachedComponentLookup : public CachedComponent {
    COMPONENT(CachedComponentLookup, CachedComponent)
public:
    template<class T> Ref<T> GetCachedComponent() {
        return cached<T>(_localCache, [this] { return object().get<T>(); });
    }
    template<class T> Ref<T> GetCachedComponentInParent() {
        return cached<T>(_parentCache, [this] { return object().getAbove<T>(); });
    }
    template<class T> Ref<T> GetCachedComponentInChildren() {
        return cached<T>(_childrenCache, [this] { return object().getBelow<T>(); });
    }

private:
    struct Found {
        void* target = nullptr;
        Handle handle;
    };
    using Cache = std::map<std::string_view, Found>; // by the name of the type asked for

    template<class T, class Search> static Ref<T> cached(Cache& cache, Search search) {
        Found& known = cache[typeName<T>()];
        Ref<T> found(static_cast<T*>(known.target), known.handle);
        if (!found) {
            found = search();
            known = {found.get(), found.handle()};
        }
        return found;
    }

    Cache _localCache, _parentCache, _childrenCache;
};
