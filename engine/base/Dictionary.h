// A map that keeps the order of adding, and each entry's address for as long as it is in.
#pragma once
#include <memory>
#include <utility>
#include <vector>

template<class K, class V> class Dictionary {
public:
    using Entry = std::pair<const K, V>;

    V* find(const K& key) const {
        for (auto& entry : entries)
            if (entry->first == key) return &entry->second;
        return nullptr;
    }
    bool contains(const K& key) const { return find(key); }
    // The entry of the key, made from `arguments` when there is none.
    template<class... A> V& tryEmplace(const K& key, A&&... arguments) {
        if (V* found = find(key)) return *found;
        entries.push_back(std::make_unique<Entry>(std::piecewise_construct, std::forward_as_tuple(key),
                                                  std::forward_as_tuple(std::forward<A>(arguments)...)));
        return entries.back()->second;
    }
    V& operator[](const K& key) { return tryEmplace(key); }
    bool erase(const K& key) {
        return std::erase_if(entries, [&](auto& entry) { return entry->first == key; }) > 0;
    }
    void clear() { entries.clear(); }
    size_t size() const { return entries.size(); }
    bool empty() const { return entries.empty(); }

    template<class I> struct Iterator {
        I at;
        Entry& operator*() const { return **at; }
        Entry* operator->() const { return at->get(); }
        Iterator& operator++() {
            ++at;
            return *this;
        }
        bool operator==(const Iterator&) const = default;
    };
    auto begin() const { return Iterator<decltype(entries.begin())>{entries.begin()}; }
    auto end() const { return Iterator<decltype(entries.end())>{entries.end()}; }

private:
    std::vector<std::unique_ptr<Entry>> entries;
};
