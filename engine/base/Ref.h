// References that know when their target is gone. Hold these, never raw pointers, across frames and waits.
#pragma once
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/base/TypeName.h"

class Object;
struct TaskState;

// Names one object for ever: slots are used again, but each time under a new generation.
struct Handle {
    uint32_t slot = 0, generation = 0;
    bool operator==(const Handle&) const = default;
};

// A generation is a multiple of four while its object lives. It is one more from the object's goodbye until all others
// of its batch have said theirs, and two more while the object waits for its end, still readable.
namespace HandleTable {
extern uint32_t* generations;
inline bool hears(Handle h) { return generations[h.slot] == h.generation; } // events
inline bool alive(Handle h) { return generations[h.slot] - h.generation <= 1; }
inline bool readable(Handle h) { return generations[h.slot] - h.generation <= 2; }
// The object of a readable handle.
Object* object(Handle h);
Handle take(Object* object);
void give(Handle h);
} // namespace HandleTable

// The base of all that a reference can point to.
class Object {
public:
    Object() : handle_(HandleTable::take(this)) {}
    virtual ~Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    Handle handle() const { return handle_; }
    // Unlike any other object's in this run.
    uint64_t id() const { return uint64_t(handle_.generation) << 32 | handle_.slot; }
    // False from the moment somebody asked for its end.
    bool alive() const { return HandleTable::alive(handle_); }
    // What the log calls it.
    virtual std::string label() const { return "object"; }

    // While a tree of objects is being copied: this one's copy, so that references inside can follow.
    Object* copy = nullptr;

protected:
    // References read as empty from now on; `->` still works until the memory goes.
    void markDying() { HandleTable::generations[handle_.slot] = handle_.generation + 2; }
    // Readable again, for the hooks that say goodbye.
    void unmarkDying() { HandleTable::generations[handle_.slot] = handle_.generation; }
    // It has said goodbye: no event reaches it any more.
    void markDeaf() { HandleTable::generations[handle_.slot] = handle_.generation + 1; }

private:
    friend struct TaskState;
    Handle handle_;
    TaskState* tasks = nullptr; // those bound to this object
    bool tasksEnded = false;    // for good: new ones end at their first wait
};

class DeadReference : public std::logic_error {
    using std::logic_error::logic_error;
};
[[noreturn]] void throwDeadReference(std::string_view typeName);

// Reads as empty once the target is destroyed; `->` on an empty one throws DeadReference. T may be incomplete, and may
// be an interface that objects implement.
template<class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    template<class U>
        requires std::derived_from<U, Object> && std::convertible_to<U*, T*>
    Ref(U* target) : target(target), handle_(target ? target->handle() : Handle{}) {}
    template<class U>
        requires(!std::same_as<U, T> && std::convertible_to<U*, T*>)
    Ref(const Ref<U>& other) : target(other.target), handle_(other.handle_) {}
    Ref(T* target, Handle handle) : target(target), handle_(handle) {}

    explicit operator bool() const { return HandleTable::alive(handle_); }
    T* operator->() const { return check(); }
    T& operator*() const { return *check(); }
    // For use within one call; null when the target is gone.
    T* get() const { return HandleTable::alive(handle_) ? target : nullptr; }
    Handle handle() const { return handle_; }

    bool operator==(std::nullptr_t) const { return !*this; }
    template<class U> bool operator==(const Ref<U>& other) const {
        return handle_ == other.handle() || (!*this && !other);
    }
    bool operator<(const Ref& other) const {
        return handle_.slot != other.handle_.slot ? handle_.slot < other.handle_.slot
                                                  : handle_.generation < other.handle_.generation;
    }

    // Points to the target's copy, when it has one.
    void followCopy() {
        if (!*this) return;
        Object* original = HandleTable::object(handle_);
        if (!original->copy) return;
        // The copy is of the very same class, so T lies at the same place in it.
        target = reinterpret_cast<T*>(reinterpret_cast<char*>(original->copy) +
                                      (reinterpret_cast<char*>(target) - reinterpret_cast<char*>(original)));
        handle_ = original->copy->handle();
    }

private:
    template<class U> friend class Ref;
    T* check() const {
        if (!HandleTable::readable(handle_)) [[unlikely]]
            throwDeadReference(typeName<T>());
        return target;
    }

    T* target = nullptr;
    Handle handle_;
};

// The same target seen as another class; empty when it isn't one.
template<class T, class U> Ref<T> refCast(const Ref<U>& from) {
    T* target = dynamic_cast<T*>(from.get());
    return target ? Ref<T>(target, from.handle()) : Ref<T>();
}
