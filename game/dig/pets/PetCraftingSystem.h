// Makes a bigger pet of several equal ones.
#pragma once
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/dig/pets/PetData.h"

namespace DiggerMode::Pet::PetCraftingSystem {

inline bool CanCraft(const std::string& uuid) { return PetFactory::instance().IsCraftable(uuid); }
// Of this one; it keeps its place and its lock. False, and nothing has changed, when it can't be.
inline bool Craft(const std::string& uuid) {
    const bool isCrafted = PetData::Current().Craft(uuid);
    if (isCrafted)
        logInfo(format("[PetCraftingSystem] Pet {} crafted successfully to level {}!", uuid,
                       PetData::GetSingle(uuid)->LvCraft));
    else
        logWarning(format("[PetCraftingSystem] Pet {} is not craftable.", uuid));
    return isCrafted;
}

} // namespace DiggerMode::Pet::PetCraftingSystem
