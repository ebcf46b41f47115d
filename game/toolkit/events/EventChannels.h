// News that scenes pass on through assets: who raises one and who listens need not know each other.
//
//   // config/gum/channels/save_request
//   VoidEventChannelSO: {}
//
// Events of content raise them too: `onBubbleSpawned: config/gum/channels/bubbles.RaiseEvent`.
#pragma once
#include "engine/base/Event.h"
#include "engine/scene/Asset.h"

namespace Jorrin::JorrinFramework {

// Channels outlive scenes; listeners that are gone by then count no more.
template<class... T> class GenericEventChannelSO : public Asset {
    ASSET(GenericEventChannelSO, Asset)
public:
    Event<T...> OnEventRaised;
    void RaiseEvent(T... values) { OnEventRaised(std::move(values)...); } // everybody has heard it when this returns
};
template<class... T> const ClassInfo& GenericEventChannelSO<T...>::classInfo() {
    return buildClassInfo<GenericEventChannelSO, Asset>(&GenericEventChannelSO::describe, 0);
}
template<class... T> void GenericEventChannelSO<T...>::describe(ClassBuilder<GenericEventChannelSO>& d) {
    OPERATIONS(RaiseEvent)
}

class VoidEventChannelSO : public Asset {
    ASSET(VoidEventChannelSO, Asset)
public:
    Event<> OnEventRaised;
    void RaiseEvent() { OnEventRaised(); }
};

class BoolEventChannelSO : public GenericEventChannelSO<bool> {
    ASSET(BoolEventChannelSO, GenericEventChannelSO)
};
class IntEventChannelSO : public GenericEventChannelSO<int> {
    ASSET(IntEventChannelSO, GenericEventChannelSO)
};
class LongEventChannelSO : public GenericEventChannelSO<int64_t> {
    ASSET(LongEventChannelSO, GenericEventChannelSO)
};
class FloatEventChannelSO : public GenericEventChannelSO<float> {
    ASSET(FloatEventChannelSO, GenericEventChannelSO)
};
class StringEventChannelSO : public GenericEventChannelSO<std::string> {
    ASSET(StringEventChannelSO, GenericEventChannelSO)
};
class Vector2EventChannelSO : public GenericEventChannelSO<vec2> {
    ASSET(Vector2EventChannelSO, GenericEventChannelSO)
};
class Vector3EventChannelSO : public GenericEventChannelSO<vec3> {
    ASSET(Vector3EventChannelSO, GenericEventChannelSO)
};
class SceneObjectEventChannelSO : public GenericEventChannelSO<Ref<SceneObject>> {
    ASSET(SceneObjectEventChannelSO, GenericEventChannelSO)
};

} // namespace Jorrin::JorrinFramework
