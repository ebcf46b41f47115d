// Where each pet of a player lies: a row of places, each for one pet or nobody. The pets that go along lie in the first
// ones, all others behind them.
#pragma once
#include <algorithm>

#include "engine/describe/Kinds.h"

class PetBag {
public:
    // A saved bag may have more places; it never has fewer.
    void ensure(int places) { slots.resize(std::max(slots.size(), size_t(places))); }
    const std::vector<std::string>& all() const { return slots; } // by id; a free place has none
    int count() const { return int(slots.size()) - int(std::ranges::count(slots, "")); }
    bool hasRoom() const { return std::ranges::count(slots, "") > 0; }

    // In the first free place. False when there is none.
    bool put(const std::string& pet) {
        auto free = std::ranges::find(slots, "");
        if (free == slots.end()) return false;
        *free = pet;
        return true;
    }
    // The last one in the bag takes its place.
    void remove(const std::string& pet) {
        auto place = std::ranges::find(slots, pet);
        if (pet.empty() || place == slots.end()) return;
        auto last =
            std::ranges::find_if(slots.rbegin(), slots.rend(), [](const std::string& other) { return !other.empty(); });
        std::swap(*place, *last);
        last->clear();
    }
    // Who lay there goes to where this one came from.
    void move(const std::string& pet, int index) {
        auto place = std::ranges::find(slots, pet);
        if (!pet.empty() && place != slots.end() && index < int(slots.size())) std::swap(*place, slots[size_t(index)]);
    }
    // All from one place on, the most worthy first and free places last.
    template<class Worth> void sort(int from, Worth worthOf) {
        std::vector<std::pair<decltype(worthOf("")), std::string>> rest;
        for (size_t i = size_t(from); i < slots.size(); i++)
            if (std::string pet = std::exchange(slots[i], ""); !pet.empty()) rest.emplace_back(worthOf(pet), pet);
        std::ranges::stable_sort(rest, std::greater(), [](auto& pet) { return pet.first; });
        for (size_t i = 0; i < rest.size(); i++) slots[size_t(from) + i] = rest[i].second;
    }
    // Frees the places of all who don't belong here, and of who lies in two of them.
    template<class Belongs> void keepOnly(Belongs belongs) {
        for (size_t i = 0; i < slots.size(); i++)
            if (!belongs(slots[i]) ||
                std::find(slots.begin(), slots.begin() + long(i), slots[i]) < slots.begin() + long(i))
                slots[i].clear();
    }

private:
    friend struct Kind<PetBag>;
    std::vector<std::string> slots;
};

// Files hold the bare list.
template<> struct Kind<PetBag> {
    using Slots = Kind<std::vector<std::string>>;
    static bool read(PetBag& f, const Value& v, Reading& r) { return Slots::read(f.slots, v, r); }
    static Value write(const PetBag& f) { return Slots::write(f.slots); }
};
