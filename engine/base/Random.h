// Chance, ids and secure bytes. The same seed gives the same numbers in the same order on every machine.
#pragma once
#include <compare>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <utility>

#include "engine/base/Maths.h"

class Random {
public:
    Random(); // starts somewhere else each time
    explicit Random(uint64_t seed);

    uint64_t bits();                   // 64 random bits
    int range(int from, int below);    // a whole number, `below` excluded; `from` when there is none
    float range(float from, float to); // both ends included
    float range(vec2 ends) { return range(ends.x, ends.y); }
    vec2 inDisc();   // a point in the unit disc
    vec3 inSphere(); // a point in the unit sphere

    template<class List> void shuffle(List& list) {
        for (size_t left = std::size(list); left > 1; left--) std::swap(list[left - 1], list[below(left)]);
    }
    // An element of a list that isn't empty.
    template<class List> auto& pick(List& list) { return list[below(std::size(list))]; }

private:
    uint64_t below(uint64_t count);

    uint64_t state[4];
};
// All chance in the game comes from here; a script sets it anew to repeat a run.
extern Random gameRandom;

// An id that nobody else has.
struct Guid {
    uint64_t high = 0, low = 0;

    static Guid create();
    // "01234567-89ab-4cde-8f01-23456789abcd", in letters of any case; false and untouched for other texts.
    static bool parse(std::string_view text, Guid& out);
    std::string text() const;

    bool empty() const { return !high && !low; }
    auto operator<=>(const Guid&) const = default;
};

// Fills `bytes` from the system's secure source, which no seed repeats.
void secureBytes(std::span<uint8_t> bytes);
