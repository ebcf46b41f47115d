// An object that there is only one of, made on first use.
// Given, and not called by the game yet
#pragma once
#include <memory>

template<class T> class Singleton {
public:
    static T& instance() {
        if (!s_instance) s_instance = std::make_unique<T>();
        return *s_instance;
    }
    // None makes the next use begin with a new one.
    static void SetInstance(std::unique_ptr<T> instance) { s_instance = std::move(instance); }

private:
    inline static std::unique_ptr<T> s_instance;
};
