#include "engine/base/Event.h"
#include "engine/base/StaticBus.h"

#include <algorithm>

void EventCore::release(List* list) {
    if (list && --list->uses == 0) delete list;
}

EventCore::EventCore(const EventCore& other) : list(other.list) {
    if (list) list->uses++;
}
EventCore::~EventCore() { release(list); }

void EventCore::clear() { release(std::exchange(list, nullptr)); }
size_t EventCore::size() const { return list ? list->listeners.size() : 0; }

// The list is shared with copies of the event and with posts that are running; whoever changes it gets an own one.
std::vector<EventCore::Listener>& EventCore::writable() {
    if (!list) list = new List;
    if (list->uses > 1) {
        List* own = new List{1, list->listeners};
        release(list);
        list = own;
    }
    return list->listeners;
}

EventCore::Token EventCore::insert(Listener listener) {
    static Token last = 0;
    listener.token = ++last;
    auto& listeners = writable();
    if (listeners.size() == listeners.capacity()) std::erase_if(listeners, [](auto& l) { return l.gone(); });
    listeners.push_back(std::move(listener));
    return last;
}

void EventCore::removeLast(const void* object, const std::array<char, 16>& method) {
    if (!list) return;
    auto same = [&](const Listener& l) { return l.object == object && l.method == method && !l.closure; };
    auto found = std::find_if(list->listeners.rbegin(), list->listeners.rend(), same);
    if (found == list->listeners.rend()) return;
    auto index = list->listeners.rend() - found - 1;
    writable().erase(writable().begin() + index);
}

void EventCore::remove(Token token) {
    if (!list) return;
    auto found = std::ranges::find(list->listeners, token, &Listener::token);
    if (found == list->listeners.end()) return;
    auto index = found - list->listeners.begin();
    writable().erase(writable().begin() + index);
}

bool EventCore::takeOnce(const Listener& listener) {
    size_t before = size();
    remove(listener.token);
    return size() < before;
}

static BusCounter* firstCounter = nullptr;

BusCounter::BusCounter(std::string_view event) : event(event), next(firstCounter) { firstCounter = this; }
int64_t BusCounter::of(std::string_view event) {
    int64_t posts = 0;
    for (BusCounter* c = firstCounter; c; c = c->next)
        if (c->event == event || (c->event.ends_with(event) && c->event[c->event.size() - event.size() - 1] == ':'))
            posts += c->posts;
    return posts;
}
