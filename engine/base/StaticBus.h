// One game-wide channel for each class of event.
#pragma once
#include "engine/base/Event.h"

// Counts the posts of one channel, for checks.
struct BusCounter {
    explicit BusCounter(std::string_view event);
    static int64_t of(std::string_view event); // by name, with or without its namespaces
    std::string_view event;
    int64_t posts = 0;
    BusCounter* next;
};

template<class T> class StaticBus {
public:
    template<class Owner, class Handler> static auto Subscribe(Owner* owner, Handler handler) {
        return channel().add(owner, handler);
    }
    template<class Handler> static auto Subscribe(Handler handler) { return channel().add(handler); }
    template<class Owner, class Method> static void Unsubscribe(Owner* owner, Method method) {
        channel().remove(owner, method);
    }
    static void Unsubscribe(EventCore::Token token) { channel().remove(token); }
    // All handlers get the same event object and see what earlier ones did to it.
    static void Post(T& event) {
        static BusCounter counter(typeName<T>());
        counter.posts++;
        channel()(event);
    }
    static void Post(T&& event = {}) { Post(event); }

private:
    static Event<T&>& channel() {
        static Event<T&> event;
        return event;
    }
};
