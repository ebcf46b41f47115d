// Plain values as bytes, one after the other: for files that can be made again at any time.
#pragma once
#include <cstdint>
#include <cstring>
#include <functional>
#include <iosfwd>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

template<class T> std::string_view bytesOf(const T& value) {
    static_assert(std::is_trivially_copyable_v<T>);
    return {reinterpret_cast<const char*>(&value), sizeof(T)};
}

struct ByteWriter {
    std::string bytes;

    template<class T> void value(const T& value) { bytes += bytesOf(value); }
    template<class T> void list(const std::vector<T>& list) {
        static_assert(std::is_trivially_copyable_v<T>);
        value(uint32_t(list.size()));
        bytes.append(reinterpret_cast<const char*>(list.data()), list.size() * sizeof(T));
    }
    void text(std::string_view text) {
        value(uint32_t(text.size()));
        bytes += text;
    }
};

// Takes them in the same order. Damaged bytes only make it no good: it never reads past their end.
struct ByteReader {
    std::string_view left;
    bool good = true;

    std::string_view take(size_t size) {
        good &= size <= left.size();
        const std::string_view taken = left.substr(0, good ? size : 0);
        left.remove_prefix(taken.size());
        return taken;
    }
    template<class T> void value(T& value) {
        if (const std::string_view taken = take(sizeof(T)); good) std::memcpy(&value, taken.data(), sizeof(T));
    }
    // How many things of this size follow; never more than there is room for.
    size_t count(size_t size) {
        uint32_t number = 0;
        value(number);
        good &= number <= left.size() / size;
        return good ? number : 0;
    }
    template<class T> void list(std::vector<T>& list) {
        list.resize(count(sizeof(T)));
        if (!list.empty()) std::memcpy(list.data(), take(list.size() * sizeof(T)).data(), list.size() * sizeof(T));
    }
    void text(std::string& text) { text = take(count(1)); }
};

// Written beside the old file and renamed: a reader never meets half of one.
void writeWhole(const std::string& path, const std::function<void(std::ostream&)>& write);
