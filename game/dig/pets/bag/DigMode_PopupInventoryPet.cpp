/*
 * Ties the pet bag to the rest of the game: the popup asks for an interstitial after opening and
 * after closing, the badge shows whether a look inside pays off, and the bag on the lawn calls the
 * hand when a new pet should join the team.
 */
#include "game/dig/pets/bag/DigMode_PopupInventoryPet.h"

#include "game/core/popups/Popup.h"
#include "game/dig/pets/DigPetEvents.h"
#include "game/dig/pets/PetCraftingSystem.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/lessons/HandHint.h"

namespace DiggerMode::Pet {

DESCRIBE(DigMode_PopupInventoryPet) { OPERATIONS(ShowInterOpen, ShowInterClose) }
DESCRIBE(BigPetBadge) {}
DESCRIBE(BagOnLawn) {}

void DigMode_PopupInventoryPet::onCreate() {
    Popup()->onOpenEnd.add(this, &Self::ShowInterOpen);
    Popup()->onCloseEnd.add(this, &Self::ShowInterClose);
}
void DigMode_PopupInventoryPet::ShowInterOpen() {
    AdsHelper::ShowInterstitial(AdsPlacement::DigMode_UI_Popup_InventoryPet_Open);
}
void DigMode_PopupInventoryPet::ShowInterClose() {
    AdsHelper::ShowInterstitial(AdsPlacement::DigMode_UI_Popup_InventoryPet_Close);
}

void BigPetBadge::onCreate() {
    StaticBus<EventPetDataChanged>::Subscribe(this, [this] { Look(); });
    // The event tells of later changes; what the player owns already needs this first look.
    Look();
}
void BigPetBadge::Look() {
    const auto canGrow = [](const PetInstanceData& pet) { return PetCraftingSystem::CanCraft(pet.UUID); };
    // Two reasons count as news: a better pet waits outside the team, or some pet can be crafted.
    _hasNews = PetData::Current().BetterAtHome() || std::ranges::any_of(PetData::GetAllPets(), canGrow);
}

void BagOnLawn::onFirstFrame() {
    HudByDepth::onFirstFrame();
    StaticBus<EventPetGachaResult>::Subscribe(this, [this] {
        // Unlike the badge, the hand doesn't care about crafts, and it reacts to a gacha result
        // rather than to any change.
        if (PetData::Current().BetterAtHome()) _hand->CallAtOnce();
    });
}

} // namespace DiggerMode::Pet
