// A map that keeps the order of adding, and each entry's address for as long as it is in. Entries may come and go while
// somebody loops over it.
#pragma once
#include <cstdint>
#include <map>
#include <tuple>
#include <utility>

template<class K, class V> class Dictionary {
public:
    using Entry = std::pair<const K, V>;

    Dictionary() = default;
    Dictionary(Dictionary&&) = default;
    Dictionary& operator=(Dictionary&&) = default;

    V* find(const K& key) const {
        auto place = places.find(key);
        return place == places.end() ? nullptr : &place->second->second.second;
    }
    bool contains(const K& key) const { return find(key); }
    // The entry of the key, made from `arguments` when there is none.
    template<class... A> V& tryEmplace(const K& key, A&&... arguments) {
        if (V* found = find(key)) return *found;
        auto entry = std::forward_as_tuple(std::forward<A>(arguments)...);
        auto added = entries.try_emplace(entries.end(), ++last, std::piecewise_construct, std::forward_as_tuple(key),
                                         std::move(entry));
        places.emplace(key, added);
        return added->second.second;
    }
    V& operator[](const K& key) { return tryEmplace(key); }
    bool erase(const K& key) { // the key may be the entry's own
        auto place = places.find(key);
        if (place == places.end()) return false;
        auto entry = place->second;
        places.erase(place);
        entries.erase(entry);
        return true;
    }
    void clear() {
        places.clear();
        entries.clear();
    }
    size_t size() const { return entries.size(); }
    bool empty() const { return entries.empty(); }

private:
    using Entries = std::map<uint64_t, Entry>; // by the number of their adding
    mutable Entries entries;                   // whoever may look may change values, but not keys
    std::map<K, typename Entries::iterator> places;
    uint64_t last = 0;

public:
    struct Iterator {
        Entries* entries;
        typename Entries::iterator at;
        uint64_t number; // leads on when the entry is gone by then

        Entry& operator*() const { return at->second; }
        Entry* operator->() const { return &at->second; }
        Iterator& operator++() { return *this = {entries, entries->upper_bound(number)}; }
        bool operator==(const Iterator& other) const { return at == other.at; }

        Iterator(Entries* entries, typename Entries::iterator at)
            : entries(entries), at(at), number(at == entries->end() ? 0 : at->first) {}
    };
    Iterator begin() const { return {&entries, entries.begin()}; }
    Iterator end() const { return {&entries, entries.end()}; }
};
