// A field of a save record: absent until it was read from the file or its owner gave it a first value.
#pragma once
#include <optional>
#include <stdexcept>

#include "engine/base/TypeName.h"

[[noreturn]] void throwAbsent(std::string_view typeName);

template<class T> class Saved {
public:
    Saved() = default;
    Saved(const Saved&) = delete; // its address is what listeners and counters hold on to
    Saved& operator=(const Saved&) = delete;

    // Does nothing when there is a value already.
    template<class... A> void init(A&&... arguments) {
        if (!held) held.emplace(std::forward<A>(arguments)...);
    }
    void clear() { held.reset(); } // only while nobody can have listened yet
    explicit operator bool() const { return held.has_value(); }
    T& operator*() { return check(), *held; }
    const T& operator*() const { return check(), *held; }
    T* operator->() { return check(), &*held; }
    const T* operator->() const { return check(), &*held; }

private:
    void check() const {
        if (!held) throwAbsent(typeName<T>());
    }
    std::optional<T> held;
};
