// What is told about the player's pets in the towers, over the StaticBus.
#pragma once
#include "game/market/pets/OpenBag.h"
#include "game/market/pets/PetBag.h"

struct Event_MRV_Pet_Equipped {
    std::string UUID;
    int SlotIndex = -1;
};
struct Event_MRV_pet_Unequipped {
    int SlotIndex = -1;
};
struct Event_MRV_Pet_Updated { // its lock
    std::string UUID;
};
struct Event_MRV_Pet_Crafted {
    std::string UUID;
};
struct Event_MRV_Pet_Deleted {
    std::string UUID;
};

// ---- their bag ----
using Event_MRV_Inventory_Pet_Updated = EventBagUpdated;
using Event_MRV_Inventory_Slot_Pet_UpdateEquipped = EventBagUpdated;
using Event_MRV_Inventory_Slot_Pet_Updated = EventBagSlotUpdated;
using Event_MRV_Inventory_Slot_Pet_Selected = EventBagSlotSelected;
using Event_MRV_Inventory_Slot_Clicked = EventBagSlotClicked;
using Event_MRV_Inventory_DeleteMode_Toggle = EventBagDeleteModeToggled;
using Event_MRV_Inventory_TryEquipBest = EventBagTryEquipBest;
