/*
 * Draws all its numbers from the one shared `gameRandom`, so each call moves the sequence on for
 * the others.
 */
#include "game/core/app/AppChance.h"

#include <numeric>

int UtilsApp::RandomInt(int from, int to) { return gameRandom.range(from, to); }
float UtilsApp::RandomFloat(float from, float to) { return gameRandom.range(from, to); }
bool UtilsApp::isOccurrence(float probabilityPercent) { return gameRandom.range(0.0f, 100.0f) < probabilityPercent; }

int UtilsApp::RandomWithProbably(const std::vector<float>& probs) {
    float sum = std::accumulate(probs.begin(), probs.end(), 0.0f);
    // Written this way round, it also catches a sum that is not a number, besides an empty list.
    if (!(sum > 0)) return 0;
    // With weights 1 and 3, a draw of 0.5 gives index 0 and a draw of 2 gives index 1.
    float drawn = gameRandom.range(0.0f, sum), passed = 0;
    for (size_t i = 0; i < probs.size(); i++)
        if ((passed += probs[i]) > drawn) return int(i);
    // Reached when no running sum exceeds the draw, as at the upper end of the range.
    return int(probs.size()) - 1;
}
