// Opens a chest and gives what comes out. Whatever interrupts the player, the same comes out again until he has it.
#pragma once
#include <functional>

#include "game/dig/rewards/Chest.h"

namespace DiggerMode::Chest {

class ChestController {
public:
    explicit ChestController(const Ref<ChestDataSO>& chest);
    Ref<ChestDataSO> currentChest;
    Ref<ChestReward> reward; // what came out last

    int ChestID() const { return currentChest->ID; }
    float OpenDurationSeconds() const { return currentChest->OpenDurationSecond; }
    bool CanOpen() const { return Remaining() <= 0; }
    int64_t Remaining() const; // seconds until then

    // Tells what comes out, with its place among all that can; nothing while the chest rests, unless that was paid for.
    void OpenChest(const std::function<void(const Ref<ChestReward>&, int)>& onRewardObtained, bool isSkip = false);
    std::pair<Ref<ChestReward>, int> GetRandomReward() const; // the first one when the player owns all
    void CommitOpen() { ChestDataBase::SetCooldown(ChestID(), OpenDurationSeconds()); }
    void GiveReward();
};

} // namespace DiggerMode::Chest
