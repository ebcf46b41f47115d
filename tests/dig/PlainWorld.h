// As before the player has gone to any world: nothing is harder or pays more there.
#pragma once
#include "game/dig/worlds/DigMode_World_Config.h"

inline void enterPlainWorld() {
    using namespace DigMode_Static;
    for (auto* part : {&MapCoinMultiplier, &MapGroundHardness, &MapDigSizeMultiplier, &MapCooldownMultiplier})
        part->setValue(1);
}
