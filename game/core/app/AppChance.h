// Chance for everybody: a seed set by a script repeats it.
#pragma once
#include <vector>

#include "engine/base/Random.h"

namespace UtilsApp {
int RandomInt(int from, int to); // `to` excluded
float RandomFloat(float from, float to);
bool isOccurrence(float probabilityPercent); // 30: three times out of ten
// An index, each as likely as its weight says; 0 when there is no weight at all.
int RandomWithProbably(const std::vector<float>& probs);
template<class List> void Shuffle(List& array) { gameRandom.shuffle(array); }
} // namespace UtilsApp
