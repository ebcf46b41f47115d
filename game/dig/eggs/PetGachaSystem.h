// An egg without its show: paid and drawn at once, without beginner's luck, and the pet stays in the bag.
// Given, and not called by the game yet
#pragma once
#include "game/core/components/AssetSingleton.h"
#include "game/dig/eggs/EggGachaConfig.h"

namespace DiggerMode::Pet {

class PetGachaSystem : public AssetSingleton<PetGachaSystem> {
    ASSET(PetGachaSystem, Asset)
public:
    int GachaCostCoin = 1000; // for whoever shows a price without a machine: each machine has its own

    // None when the player can't pay, or has no room: then nothing is taken.
    static Ref<PetKind> RollGacha(const EggGachaConfig& gachaConfig, int mapIndex);
};

} // namespace DiggerMode::Pet
