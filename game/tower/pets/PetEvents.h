// What is told about the player's pets in the towers, over the StaticBus.
#pragma once
#include <string>

#include "engine/base/StaticBus.h"

struct Event_MRV_Pet_Equipped {
    std::string UUID;
    int SlotIndex = -1;
};
struct Event_MRV_pet_Unequipped {
    int SlotIndex = -1;
};
struct Event_MRV_Inventory_Pet_Updated {}; // anything about the bag, or about who is in it
