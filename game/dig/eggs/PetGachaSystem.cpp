/*
 * Sells and draws a pet in one call. The price is taken first, then a kind is drawn and added to
 * the player's pets; if either of these fails, the price is given back. Listeners hear only of a
 * pet that was added.
 */
#include "game/dig/eggs/PetGachaSystem.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "game/core/ui/UINotificationText.h"
#include "game/dig/pets/PetData.h"
#include "game/dig/pets/PetEventBroadcaster.h"
#include "game/hub/egg/FactoryRarity.h"

namespace DiggerMode::Pet {

DESCRIBE(PetGachaSystem) { FIELDS(GachaCostCoin) }

Ref<PetKind> PetGachaSystem::RollGacha(const EggGachaConfig& gachaConfig, int mapIndex) {
    if (!gachaConfig.Pay()) {
        UINotificationText::Push("Not enough currency!");
        return nullptr;
    }
    std::vector<RarityType> rarities{gachaConfig.GetRandomRarity()};
    std::ranges::copy(RarityTypeHelper::All(), std::back_inserter(rarities));
    std::vector<Ref<PetKind>> pets;
    // Stops at the first rarity that has pets. If the rolled one has none in this world, the
    // others are tried in the order of RarityTypeHelper::All().
    for (size_t i = 0; pets.empty() && i < rarities.size(); i++)
        pets = PetFactory::instance().GetGacha(mapIndex, gachaConfig.EggType, rarities[i]);
    if (pets.empty())
        logError(format("[PetGachaSystem] No pets available for EggType: {0}", nameOf(gachaConfig.EggType)));
    const Ref<PetKind> pet = pets.empty() ? nullptr : gameRandom.pick(pets);
    PetInstanceData* added = pet ? PetData::AddNewPet(pet->ID) : nullptr;
    // Covers both an egg without pets and a pet that couldn't be added; either way the player has
    // already paid.
    if (!added) {
        gachaConfig.GiveBack();
        return nullptr;
    }
    logInfo(format("[PetGachaSystem] You got a new pet: {0} ({1})!", pet->PetName, nameOf(pet->RarityType)));
    PetEventBroadcaster::BroadcastGachaResult(pet, added);
    return pet;
}

} // namespace DiggerMode::Pet
