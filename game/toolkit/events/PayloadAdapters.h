// Hands on what a channel tells to listeners that the scene names:
//
//   IntPayloadAdapter: { channel: config/gum/channels/score, delay: 0.5, onPayload: /Screen/Score.Show }
#pragma once
#include "engine/scene/SceneEvent.h"
#include "game/toolkit/events/EventChannels.h"

namespace Jorrin::JorrinFramework {

// Each payload arrives by itself, never within the call that raised it. Those on their way arrive even when the adapter
// is switched off meanwhile.
template<class T> class GenericPayloadAdapter : public Component {
    COMPONENT(GenericPayloadAdapter, Component)
protected:
    // Classes that override these call them first.
    void onEnable() override {
        if (channel) channel->OnEventRaised.add(this, &GenericPayloadAdapter::OnEventRaised);
    }
    void onDisable() override {
        if (channel) channel->OnEventRaised.remove(this, &GenericPayloadAdapter::OnEventRaised);
    }
    virtual void HandleEachDataTypeInPayload(const T& payload) {}

private:
    void OnEventRaised(T payload) { RaiseEventDelayed(std::move(payload)).forget(); }
    Task<> RaiseEventDelayed(T payload) {
        co_await seconds(delay);
        onPayload(payload);
        HandleEachDataTypeInPayload(payload);
    }

    Ref<GenericEventChannelSO<T>> channel;
    float delay = 0; // seconds
    SceneEventWith<T> onPayload;
};
template<class T> const ClassInfo& GenericPayloadAdapter<T>::classInfo() {
    return buildClassInfo<GenericPayloadAdapter, Component>(&GenericPayloadAdapter::describe,
                                                            ownHooks<GenericPayloadAdapter>());
}
template<class T> void GenericPayloadAdapter<T>::describe(ClassBuilder<GenericPayloadAdapter>& d) {
    FIELDS(channel, delay, onPayload)
}

class VoidPayloadAdapter : public Component {
    COMPONENT(VoidPayloadAdapter, Component)
    void onEnable() override;
    void onDisable() override;
    void OnEventRaised() { RaiseEventDelayed().forget(); }
    Task<> RaiseEventDelayed();

    Ref<VoidEventChannelSO> channel;
    float delay = 0; // seconds
    SceneEvent response;
};

class IntPayloadAdapter : public GenericPayloadAdapter<int> {
    COMPONENT(IntPayloadAdapter, GenericPayloadAdapter)
};
class LongPayloadAdapter : public GenericPayloadAdapter<int64_t> {
    COMPONENT(LongPayloadAdapter, GenericPayloadAdapter)
};
class FloatPayloadAdapter : public GenericPayloadAdapter<float> {
    COMPONENT(FloatPayloadAdapter, GenericPayloadAdapter)
};
class StringPayloadAdapter : public GenericPayloadAdapter<std::string> {
    COMPONENT(StringPayloadAdapter, GenericPayloadAdapter)
};

} // namespace Jorrin::JorrinFramework
