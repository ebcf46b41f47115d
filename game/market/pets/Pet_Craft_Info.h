// What crafting makes of a pet. The first entry of a table belongs to level 1.
#pragma once
#include "engine/ui/Sprite.h"

struct Pet_Craft_Info {
    RECORD(Pet_Craft_Info)
    float PetScale = 1; // of its model
    Sprite Icon;
    float _extendPercent = 0;
    float ExtendPercent() const { return 1 + _extendPercent / 100; } // what its factor is multiplied with

    // An ordinary pet for level 0; the last entry for all levels beyond the table.
    static Pet_Craft_Info of(const std::vector<Pet_Craft_Info>& crafts, int level);
};
