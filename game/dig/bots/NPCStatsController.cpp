/*
 * Holds a bot's pickaxe and pets and boils them down to two multipliers, for size and speed of
 * digging. Whatever changes the equipment, by draw or by setter, runs CalculateStats before it
 * raises events, so listeners read totals that fit. New ranges take effect with the next draw.
 */
#include "game/dig/bots/NPCStatsController.h"

#include "engine/base/Format.h"
#include "engine/base/Random.h"

namespace DiggerMode::NPC {

DESCRIBE(NPCStatsController) {
    FIELDS(randomizeOnStart, minPickaxeId, maxPickaxeId, minPetId, maxPetId, digSizeRange, digSpeedRange, petSpeedRange)
    OPERATIONS(RandomizeAllEquipment, SetRandomizeOnStart)
}

void NPCStatsController::onFirstFrame() { randomizeOnStart ? RandomizeAllEquipment() : CalculateStats(); }

void NPCStatsController::RandomizeAllEquipment() {
    // The upper end of a whole-number range is left out, hence one more: 1 to 10 is drawn as
    // range(1, 11).
    const int pickaxe = gameRandom.range(minPickaxeId, maxPickaxeId + 1);
    const float size = gameRandom.range(digSizeRange), speed = gameRandom.range(digSpeedRange);
    pickaxeStats = {pickaxe, format("Pickaxe_{0}", pickaxe), size, speed};
    for (auto& pet : petStats) {
        const int id = gameRandom.range(minPetId, maxPetId + 1);
        const float bonus = gameRandom.range(petSpeedRange);
        pet = {id, format("Pet_{0}", id), bonus, gameRandom.range(0.f, 1.f)};
    }
    CalculateStats();
    OnEquipmentRandomized();
    OnStatsChanged();
}

void NPCStatsController::SetPickaxe(int id, std::string name, float digSize, float digSpeed) {
    pickaxeStats = {id, std::move(name), digSize, digSpeed};
    CalculateStats();
    OnStatsChanged();
}

void NPCStatsController::SetPet(size_t index, int id, std::string name, float digSpeed, float special) {
    // A wrong index changes nothing and raises no event.
    if (index >= petStats.size()) return;
    petStats[index] = {id, std::move(name), digSpeed, special};
    CalculateStats();
    OnStatsChanged();
}

// Pets add to speed alone: a pickaxe of 1.2 with pets of 0.3, 0.2 and 0.1 gives 1.8. Without a
// pickaxe both start from 1, and neither total falls below 0.1.
void NPCStatsController::CalculateStats() {
    const NPCPickaxeStats pickaxe = pickaxeStats.value_or(NPCPickaxeStats{});
    float speed = pickaxe.digSpeedMultiplier;
    for (const auto& pet : petStats) speed += pet ? pet->digSpeedBonus : 0;
    totalDigSizeMultiplier = std::max(0.1f, pickaxe.digSizeMultiplier);
    totalDigSpeedMultiplier = std::max(0.1f, speed);
}

std::vector<std::string> NPCStatsController::GetPetNames() const {
    std::vector<std::string> names;
    // Empty slots get a name too, so GetEquipmentSummary can rely on three.
    for (const auto& pet : petStats) names.push_back(pet ? pet->petName : "No Pet");
    return names;
}

std::string NPCStatsController::GetEquipmentSummary() const {
    const std::vector<std::string> pets = GetPetNames();
    return format("Pickaxe: {0}\nPets: {1}, {2}, {3}\nTotal Stats - DigSize: {4:F2}x, DigSpeed: {5:F2}x",
                  GetPickaxeName(), pets[0], pets[1], pets[2], totalDigSizeMultiplier, totalDigSpeedMultiplier);
}

} // namespace DiggerMode::NPC
