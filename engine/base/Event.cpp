/*
 * Keeps the listener lists of events and counts posts by name. Copies and running posts share one
 * counted list, and a change takes a copy first when others hold it. Removing leaves a gap, so
 * that tokens keep rising along the list and can be found by binary search; gaps are swept out
 * when they pass half the list or its storage is full.
 */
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

// The event lets go of the list first, because closures that end with it may reach this event
// again.
void EventCore::clear() { release(std::exchange(list, nullptr)); }

// The list is shared with copies of the event and with posts that are running; whoever changes it gets an own one.
EventCore::List& EventCore::writable() {
    if (!list) list = new List;
    if (list->uses > 1) {
        List* own = new List{1, list->listeners, list->removed, list->hasOnce, {}};
        release(list);
        list = own;
    }
    return *list;
}

void EventCore::List::forgetGone() {
    auto all = std::exchange(listeners, {}); // what closures hold ends last: it may know this event
    const auto left = std::ranges::count_if(all, [](const Listener& l) { return !l.gone(); });
    listeners.reserve(2 * size_t(left)); // of those alone, or lists would grow with all that ever came and went
    for (Listener& l : all)
        if (!l.gone()) listeners.push_back(std::move(l));
    removed = 0;
    hasOnce = std::ranges::any_of(listeners, &Listener::once);
    methods.clear();
}

EventCore::Token EventCore::insert(Listener listener) {
    static Token last = 0;
    listener.token = ++last;
    List& own = writable();
    // Sweeping here may free enough room that the list needn't grow, and it empties `methods`,
    // which last() builds again when needed.
    if (own.listeners.size() == own.listeners.capacity()) own.forgetGone();
    if (!own.methods.empty()) own.methods.emplace(listener.object, listener.method, listener.token);
    own.hasOnce |= listener.once;
    own.listeners.push_back(std::move(listener));
    return last;
}

// 0 when there is none.
EventCore::Token EventCore::List::last(const void* object, const std::array<char, 16>& method) {
    constexpr size_t longList = 64;
    if (listeners.size() < longList) {
        auto same = [&](const Listener& l) { return l.object == object && l.method == method && l.call; };
        auto found = std::find_if(listeners.rbegin(), listeners.rend(), same);
        return found == listeners.rend() ? 0 : found->token;
    }
    if (methods.empty())
        for (const Listener& l : listeners)
            if (l.call) methods.emplace(l.object, l.method, l.token);
    // The highest token sorts behind the entries of this pair, so one step back is its newest
    // entry, or another pair's when it has none.
    auto after = methods.upper_bound({object, method, ~Token(0)});
    if (after == methods.begin()) return 0;
    auto [otherObject, otherMethod, token] = *--after;
    return otherObject == object && otherMethod == method ? token : 0;
}

void EventCore::removeLast(const void* object, const std::array<char, 16>& method) {
    // Tokens start at 1, so the 0 for "none" removes nothing.
    if (list) remove(list->last(object, method));
}

bool EventCore::remove(Token token) {
    if (!list) return false;
    auto found = std::ranges::lower_bound(list->listeners, token, {}, &Listener::token);
    if (found == list->listeners.end() || found->token != token || !found->call) return false;
    // An index, because writable() may put another list in place and leave the iterator behind.
    auto index = size_t(found - list->listeners.begin());
    List& own = writable();
    Listener& gap = own.listeners[index];
    own.methods.erase({gap.object, gap.method, token});
    gap.call = nullptr;
    auto closure = std::move(gap.closure); // ends last, for the same reason
    // Of ten entries, the sixth removal sweeps.
    if (++own.removed > own.listeners.size() / 2) own.forgetGone();
    return true;
}

static BusCounter* firstCounter = nullptr;

BusCounter::BusCounter(std::string_view event) : event(event), next(firstCounter) { firstCounter = this; }
int64_t BusCounter::of(std::string_view event) {
    int64_t posts = 0;
    // Sums the counters with this full name or with this name after a colon: "Foo" counts "A:Foo"
    // and "B:Foo", but not "A:BigFoo".
    for (BusCounter* c = firstCounter; c; c = c->next)
        if (c->event == event || (c->event.ends_with(event) && c->event[c->event.size() - event.size() - 1] == ':'))
            posts += c->posts;
    return posts;
}
