// The rest of what lists can be asked for: their ends, going round in them, and mixing.
// Given, and not called by the game yet
#pragma once
#include "engine/base/Random.h"
#include "game/core/extensions/ExtensionsArray.h"

namespace ExtensionsArray {
template<class L> auto& First(L& list) { return list[0]; }
template<class L> auto& Last(L& list) { return list[std::size(list) - 1]; }
// Round and round: -1 is the last one.
template<class L> int GetLoopIndex(const L& list, int index) {
    int count = int(std::size(list));
    return (index % count + count) % count;
}
template<class L> auto& GetLoop(L& list, int index) { return list[size_t(GetLoopIndex(list, index))]; }
template<class L, class T> void SetLoop(L& list, int index, T&& item) { GetLoop(list, index) = std::forward<T>(item); }
template<class L> auto& GetRandom(L& list) { return gameRandom.pick(list); }
template<class L> bool IsNullOrEmpty(const L& list) { return std::empty(list); }
// Another list with the same beginning.
template<class T> std::vector<T> Resize(std::vector<T> list, int size, const T& defaultValue) {
    list.resize(size_t(std::max(size, 0)), defaultValue);
    return list;
}
template<class L> void SwapElements(L& list, int index0, int index1) {
    std::swap(list[size_t(index0)], list[size_t(index1)]);
}

size_t secureIndex(size_t count); // each below `count` is as likely
// In an order that nobody can foresee, whatever the seed of the game.
template<class L> void Shuffle(L& list) {
    for (size_t n = std::size(list); n > 1; n--) std::swap(list[secureIndex(n)], list[n - 1]);
}
} // namespace ExtensionsArray

namespace ExtensionsList {
using namespace ExtensionsArray;

// Takes the last element off; none when there is none.
template<class T> T Pop(std::vector<T>& list) {
    if (list.empty()) return T();
    T last = std::move(list.back());
    list.pop_back();
    return last;
}
template<class T> void Resize(std::vector<T>& list, int newSize, const T& defaultValue) {
    list.resize(size_t(std::max(newSize, 0)), defaultValue);
}
template<class T> std::vector<T> Clone(const std::vector<T>& list) { return list; }
template<class L> void Swap(L& list, int indexA, int indexB) { SwapElements(list, indexA, indexB); }
template<class L> void Shuffle(L& list) { gameRandom.shuffle(list); }
} // namespace ExtensionsList
