// Names of the theme's candies and text styles, as content gives them: unknown ones are reported.
#pragma once
#include "engine/describe/Kinds.h"

struct CandyName {
    std::string name; // "same" is that of what an element lies on
};
template<> struct Kind<CandyName> {
    static bool read(CandyName& f, const Value& v, Reading& r);
    static Value write(const CandyName& f) { return f.name; }
};

struct StyleName {
    std::string name;
};
template<> struct Kind<StyleName> {
    static bool read(StyleName& f, const Value& v, Reading& r);
    static Value write(const StyleName& f) { return f.name; }
};
