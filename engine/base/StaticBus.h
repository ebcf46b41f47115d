// One game-wide channel for each class of event.
#pragma once
#include "engine/base/Event.h"

template <class T> class StaticBus {
public:
    template <class Owner, class Handler> static auto Subscribe(Owner* owner, Handler handler) {
        return channel().add(owner, handler);
    }
    template <class Owner, class Method> static void Unsubscribe(Owner* owner, Method method) {
        channel().remove(owner, method);
    }
    static void Unsubscribe(EventCore::Token token) { channel().remove(token); }
    // All handlers get the same event object and see what earlier ones did to it.
    static void Post(T& event) {
        posts()++;
        channel()(event);
    }
    static void Post(T&& event = {}) { Post(event); }
    // How often it was posted, for checks.
    static int64_t& posts() {
        static int64_t count = 0;
        return count;
    }

private:
    static Event<T&>& channel() {
        static Event<T&> event;
        return event;
    }
};
