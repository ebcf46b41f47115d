// How a purchase is celebrated: the dearer it is for its shop, the greater.
#pragma once
#include <algorithm>

inline const char* purchaseMoment(int rank) { // from 0 on
    constexpr const char* moments[] = {"bought", "bought_better", "bought_best"};
    return moments[std::clamp(rank, 0, 2)];
}
