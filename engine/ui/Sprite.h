// An icon of the theme by its name, as content gives it: an unknown one is reported.
#pragma once
#include "engine/describe/Kinds.h"

struct Sprite { // empty for none
    std::string name;
    bool operator==(const Sprite&) const = default;
    explicit operator bool() const { return !name.empty(); }
};
template<> struct Kind<Sprite> {
    static bool read(Sprite& f, const Value& v, Reading& r);
    static Value write(const Sprite& f) { return f.name; }
};
