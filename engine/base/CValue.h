// A value that tells its listeners before and after each change.
#pragma once
#include "engine/base/Event.h"

template<class T> class CValue {
public:
    explicit CValue(T defaultValue) : _value(std::move(defaultValue)) {}
    CValue(const CValue&) = delete; // its address is what listeners and counters hold on to
    CValue& operator=(const CValue&) = delete;

    const T& value() const { return _value; }
    void setValue(T v) {
        if (same(_value, v)) return;
        eventValueBeforeChange(T(_value));
        _value = v;
        eventValueChanged(std::move(v));
    }
    // For loading: no one is told.
    void setSilently(T v) { _value = std::move(v); }

    Event<T> eventValueBeforeChange; // with the value that is being replaced
    Event<T> eventValueChanged;      // with the new value

private:
    static bool same(const T& a, const T& b) {
        if constexpr (std::is_floating_point_v<T>)
            return a == b || (a != a && b != b);
        else
            return a == b;
    }
    T _value;
};
