// What is told about the player's pets in the towers, over the StaticBus.
#pragma once
#include "game/market/pets/BagNews.h"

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

// ---- their bag; BagNews tells when ----
struct Event_MRV_Inventory_Pet_Updated {};
struct Event_MRV_Inventory_Slot_Pet_UpdateEquipped {};
struct Event_MRV_Inventory_Slot_Pet_Updated {
    PetSlot* Data = nullptr;
};
struct Event_MRV_Inventory_Slot_Pet_Selected {
    Ref<PetBagCard> Slot;
};
struct Event_MRV_Inventory_Slot_Clicked {};
struct Event_MRV_Inventory_DeleteMode_Toggle {};
struct Event_MRV_Inventory_TryEquipBest {};
