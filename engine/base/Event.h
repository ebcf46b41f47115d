// Events: who is interested adds an operation of its own, and is called when the event is posted.
#pragma once
#include <cstring>
#include <functional>
#include <memory>
#include <set>
#include <span>
#include <vector>

#include "engine/base/Ref.h"

// The untyped part of an event: its list of listeners.
class EventCore {
public:
    // Names one added lambda, to remove it again.
    using Token = uint64_t;

    void clear();
    bool remove(Token token); // false when it isn't there any more

    EventCore() = default;
    EventCore(const EventCore& other);
    EventCore(EventCore&& other) noexcept : list(std::exchange(other.list, nullptr)) {}
    EventCore& operator=(EventCore other) noexcept {
        std::swap(list, other.list);
        return *this;
    }
    ~EventCore();

protected:
    struct Listener {
        void* object = nullptr;
        Handle owner;                  // empty for listeners that live as long as the process
        void (*call)() = nullptr;      // none: it was removed
        std::array<char, 16> method{}; // the member function; two listeners are equal when object and this are
        std::shared_ptr<void> closure;
        Token token = 0; // grows along the list
        bool once = false;

        bool gone() const { return !call || (owner.slot && !HandleTable::hears(owner)); }
    };
    struct List {
        int uses = 1;
        std::vector<Listener> listeners;
        size_t removed = 0;
        bool hasOnce = false; // somebody who is called once
        // Of long lists that somebody was removed from: each member function's entries, the last one last.
        std::set<std::tuple<const void*, std::array<char, 16>, Token>> methods;

        Token last(const void* object, const std::array<char, 16>& method);
        void forgetGone();
    };
    // Keeps the listeners of one post together while others come and go.
    class Snapshot {
    public:
        explicit Snapshot(EventCore& event) : list(event.list) {
            if (!list) return;
            list->uses++;
            if (!list->hasOnce) return;
            for (const Listener& listener : list->listeners)
                if (listener.once && listener.call) event.remove(listener.token);
        }
        ~Snapshot() { release(list); }
        Snapshot(const Snapshot&) = delete;
        Snapshot& operator=(const Snapshot&) = delete;
        std::span<const Listener> listeners() const {
            return list ? std::span<const Listener>(list->listeners) : std::span<const Listener>();
        }

    private:
        List* list;
    };

    Token insert(Listener listener);
    void removeLast(const void* object, const std::array<char, 16>& method);
    template<class M> static std::array<char, 16> bytes(M method) {
        static_assert(sizeof(M) <= 16);
        std::array<char, 16> result{};
        std::memcpy(result.data(), &method, sizeof(M));
        return result;
    }

    static void release(List* list);
    List* list = nullptr;

private:
    List& writable();
};

// Listeners run inside the post, in the order of adding. Who is added or removed meanwhile takes effect at the next
// post. Listeners that are engine objects fall out when they are destroyed. What a listener throws reaches the poster,
// and the others hear nothing; tellAll() spares them that.
template<class... Args> class Event : public EventCore {
    using Call = void (*)(const Listener&, Args...);

public:
    // Calls `method` of `object`; adding it twice calls it twice.
    template<class T, class M>
        requires std::is_member_function_pointer_v<M>
    void add(T* object, M method) {
        Listener listener = owned(object);
        listener.method = bytes(method);
        listener.call = reinterpret_cast<void (*)()>(Call([](const Listener& l, Args... args) {
            M method;
            std::memcpy(&method, l.method.data(), sizeof(M));
            if constexpr (std::is_invocable_v<M, T*, Args...>)
                (static_cast<T*>(l.object)->*method)(args...);
            else
                (static_cast<T*>(l.object)->*method)();
        }));
        insert(std::move(listener));
    }
    // Takes the last equal entry away; none is fine too.
    template<class T, class M>
        requires std::is_member_function_pointer_v<M>
    void remove(T* object, M method) {
        removeLast(object, bytes(method));
    }

    using EventCore::remove;

    // A lambda lives as long as its owner, or until it is removed by its token.
    template<class T, class F>
        requires(!std::is_member_function_pointer_v<F>)
    Token add(T* owner, F function) {
        return insert(closure(owned(owner), std::move(function)));
    }
    // Called at the next post only.
    template<class T, class F> Token addOnce(T* owner, F function) {
        Listener listener = closure(owned(owner), std::move(function));
        listener.once = true;
        return insert(std::move(listener));
    }
    // Plain functions and lambdas without an owner stay until they are removed.
    template<class F>
        requires(std::is_invocable_v<F, Args...> || std::is_invocable_v<F>)
    Token add(F function) {
        return insert(closure({}, std::move(function)));
    }

    void operator()(Args... args) const {
        if (list) tell(Snapshot(const_cast<Event&>(*this)), args...);
    }
    // For news that has to reach everybody: what a listener throws goes to `failed`, and the others are told.
    template<class F> void tellAll(F failed, Args... args) const {
        Snapshot snapshot(const_cast<Event&>(*this));
        for (const Listener& listener : snapshot.listeners()) try {
                if (!listener.gone()) reinterpret_cast<Call>(listener.call)(listener, args...);
            } catch (...) {
                failed();
            }
    }

protected:
    // A listener may end the event itself.
    static void tell(const Snapshot& snapshot, Args&... args) {
        for (const Listener& listener : snapshot.listeners())
            if (!listener.gone()) reinterpret_cast<Call>(listener.call)(listener, args...);
    }

private:
    template<class T> static Listener owned(T* object) {
        Listener listener;
        listener.object = object;
        if constexpr (std::is_base_of_v<Object, T>) listener.owner = object->handle();
        return listener;
    }
    template<class F> static Listener closure(Listener listener, F function) {
        listener.closure = std::make_shared<F>(std::move(function));
        listener.call = reinterpret_cast<void (*)()>(Call([](const Listener& l, Args... args) {
            F& function = *static_cast<F*>(l.closure.get());
            if constexpr (std::is_invocable_v<F&, Args...>)
                function(args...);
            else
                function();
        }));
        return listener;
    }
};
