// What a bot digs with: a pickaxe and pets that are drawn for him. They only have numbers; the bag knows none of them.
#pragma once
#include "engine/scene/Component.h"

namespace DiggerMode::NPC {

struct NPCPickaxeStats {
    int pickaxeId = 0;
    std::string pickaxeName;
    float digSizeMultiplier = 1, digSpeedMultiplier = 1;
};

struct NPCPetStats {
    int petId = 0;
    std::string petName;
    float digSpeedBonus = 0, specialAbilityValue = 0;
};

class NPCStatsController : public Component {
    COMPONENT(NPCStatsController, Component)
public:
    Event<> OnStatsChanged, OnEquipmentRandomized;

    void RandomizeAllEquipment();
    const std::optional<NPCPickaxeStats>& PickaxeStats() const { return pickaxeStats; }
    float GetDigSizeMultiplier() const { return totalDigSizeMultiplier; }
    std::string GetPickaxeName() const { return pickaxeStats ? pickaxeStats->pickaxeName : "No Pickaxe"; }
    std::vector<std::string> GetPetNames() const;

    // Between these, both ends included, the next ones are drawn.
    void SetPickaxeIdRange(int low, int high) { minPickaxeId = low, maxPickaxeId = high; }
    void SetPetIdRange(int low, int high) { minPetId = low, maxPetId = high; }
    void SetDigSizeRange(vec2 range) { digSizeRange = range; }
    void SetDigSpeedRange(vec2 range) { digSpeedRange = range; }

    // Given, and not called by the game yet
    void SetPickaxe(int id, std::string name, float digSize, float digSpeed);
    void SetPet(size_t index, int id, std::string name, float digSpeed, float special); // of three
    const std::array<std::optional<NPCPetStats>, 3>& PetStats() const { return petStats; }
    float TotalDigSizeMultiplier() const { return totalDigSizeMultiplier; }
    float TotalDigSpeedMultiplier() const { return totalDigSpeedMultiplier; }
    float GetDigSpeedMultiplier() const { return totalDigSpeedMultiplier; }
    std::string GetEquipmentSummary() const;
    void SetRandomizeOnStart(bool randomize) { randomizeOnStart = randomize; }

private:
    void onFirstFrame() override;
    void CalculateStats();

    bool randomizeOnStart = true;
    int minPickaxeId = 1, maxPickaxeId = 10, minPetId = 1, maxPetId = 20;
    vec2 digSizeRange{0.8f, 2.5f}, digSpeedRange{0.9f, 2}, petSpeedRange{0.1f, 0.5f};

    std::optional<NPCPickaxeStats> pickaxeStats;
    std::array<std::optional<NPCPetStats>, 3> petStats;
    float totalDigSizeMultiplier = 1, totalDigSpeedMultiplier = 1;
};

} // namespace DiggerMode::NPC
