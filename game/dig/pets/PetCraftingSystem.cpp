/*
 * Raises one pet by using up others equal to it. Craft first asks CanCraft, then picks the
 * smallest, lets the pet grow and removes the picked ones, all through PetData.
 */
#include "game/dig/pets/PetCraftingSystem.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/dig/pets/PetData.h"

namespace DiggerMode::Pet {

// The pet that grows is itself one of the stack: a stack of 3 needs 2 others. At least 1 is asked
// for, even with a stack of 0 or 1.
static size_t needed() { return size_t(std::max(PetFactory::instance().RequireCraftStack() - 1, 1)); }

bool PetCraftingSystem::IsCraftMax(const std::string& uuid) {
    // An unknown pet gives false here, so CanCraft checks for it separately.
    const PetInstanceData* pet = PetData::GetSingle(uuid);
    return pet && pet->LvCraft >= int(PetFactory::instance().Crafts().size());
}
bool PetCraftingSystem::CanCraft(const std::string& uuid) {
    return PetData::GetSingle(uuid) && !IsCraftMax(uuid) && PetData::GetAllWithSameConfig(uuid).size() >= needed();
}

bool PetCraftingSystem::Craft(const std::string& uuid) {
    if (!CanCraft(uuid)) {
        logWarning(format("[PetCraftingSystem] Pet {} is not craftable.", uuid));
        return false;
    }
    std::vector<PetInstanceData*> equals = PetData::GetAllWithSameConfig(uuid);
    std::ranges::stable_sort(equals, {}, &PetInstanceData::LvCraft); // the smallest go first
    // UUIDs are kept instead of pointers, since the removal ends the pets behind them.
    std::vector<std::string> usedUp;
    for (size_t i = 0; i < needed(); i++) usedUp.push_back(equals[i]->UUID);
    PetInstanceData& pet = *PetData::GetSingle(uuid);
    pet.Craft();
    logInfo(format("[PetCraftingSystem] Pet {} crafted successfully to level {}!", uuid, pet.LvCraft));
    PetData::RemovePets(usedUp); // saves all of it at once
    return true;
}

} // namespace DiggerMode::Pet
