/*
 * Multiplies the base by what tool, pets and world add, with the helpers found once at creation
 * and their multipliers read anew at each dig.
 */
#include "game/dig/player/reward/DigRewardCalculator.h"

#include "game/dig/worlds/DigMode_World_Config.h"

namespace DiggerMode::Character::Management {

DESCRIBE(DigRewardCalculator) {
    FIELDS(baseReward, petStatsController)
    OPERATIONS(SetBaseReward)
}

void DigRewardCalculator::onCreate() {
    const auto stats = object().getAll<Interfaces::IRewardStats>();
    if (!stats.empty()) toolStatsController = stats[0];
    // A pet controller named by content goes first. A single IRewardStats counts as the tool, and
    // the pets then add nothing.
    if (!petStatsController && stats.size() > 1) petStatsController = stats[1];
}

double DigRewardCalculator::CalculateDigReward(vec3, float) const {
    const double tool = toolStatsController ? toolStatsController->GetCoinMultiplier() : 0;
    const double pets = petStatsController ? petStatsController->GetCoinMultiplier() : 0;
    // With a base of 10, a tool of 0.5, pets of 1 and a world of 2 this is 1.5 * (10 * 2) * 2 = 60
    // coins.
    return (tool + 1) * (baseReward * (pets + 1)) * DigMode_Static::MapCoinMultiplier.value();
}

} // namespace DiggerMode::Character::Management
