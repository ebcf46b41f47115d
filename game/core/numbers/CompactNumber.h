// An amount in content, written as players read it: 1.5K. They see it just as it stands there.
#pragma once
#include "engine/describe/Kinds.h"

class CompactNumber {
public:
    CompactNumber() = default; // no text, and 0
    explicit CompactNumber(std::string_view text);
    const std::string& Text() const { return text; }
    double Number() const { return number; }

private:
    std::string text;
    double number = 0;
};

template<> struct Kind<CompactNumber> {
    static bool read(CompactNumber& f, const Value& v, Reading& r);
    static Value write(const CompactNumber& f) { return f.Text(); }
};
