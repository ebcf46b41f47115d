// Reading tables with numbers that may run past their end. They take any list with [] and a size; where an element is
// given back, the list must have one.
//
//   const Reward& reward = ExtensionsArray::GetClamp(_rewards, day);
#pragma once
#include <algorithm>
#include <vector>

namespace ExtensionsArray {
// The first element for smaller numbers, the last for larger ones.
template<class L> auto& GetClamp(L& list, int index) {
    return list[size_t(std::clamp(index, 0, int(std::size(list)) - 1))];
}
template<class L> bool IsOutOfBounds(const L& list, int index) { return index < 0 || index >= int(std::size(list)); }
// None outside the list.
template<class T> T GetTry(const std::vector<T>& list, int index) {
    return IsOutOfBounds(list, index) ? T() : list[size_t(index)];
}
} // namespace ExtensionsArray
