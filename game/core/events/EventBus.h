// Events for the whole game go through StaticBus<T> (engine/base/StaticBus.h). Here is a bus for a circle of its own.
// Given, and not called by the game yet
#pragma once
#include <map>

#include "engine/base/StaticBus.h"

// Event classes are plain structs with `Event` in their names: StaticBus<Event_Minigame_Enter>::Post({type}).
template<class T>
concept IEvent = std::is_class_v<T>;

class EventBus {
public:
    template<IEvent T, class Owner, class Handler> auto Subscribe(Owner* owner, Handler handler) {
        return channel<T>().add(owner, handler);
    }
    template<IEvent T, class Owner, class Handler> void Unsubscribe(Owner* owner, Handler handler) {
        channel<T>().remove(owner, handler);
    }
    template<IEvent T> void Post(T& event) { channel<T>()(event); }
    template<IEvent T> void Post(T&& event = {}) { channel<T>()(event); }

private:
    template<class T> Event<T&>& channel() {
        auto& channel = channels[typeName<T>()];
        if (!channel) channel = std::make_shared<Event<T&>>();
        return *static_cast<Event<T&>*>(channel.get());
    }
    std::map<std::string_view, std::shared_ptr<void>> channels; // by event class
};
using IEventBus = EventBus;         // for who only posts
using IReadOnlyEventBus = EventBus; // for who only listens
