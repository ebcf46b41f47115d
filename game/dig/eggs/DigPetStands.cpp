/*
 * Turns walking up to a stand into an offer of eggs or of one special pet. Only the player counts,
 * and arriving is ignored while eggs hatch or a pet popup is open, but leaving is always passed
 * on.
 */
#include "game/dig/eggs/DigPetStands.h"

#include "game/core/ui/UINotificationText.h"
#include "game/dig/eggs/DigEggScreens.h"
#include "game/dig/pets/DigMode_UI_Confirm_Pet.h"
#include "game/dig/pets/PetData.h"
#include "game/hub/wallet/DataCurrency.h"

namespace DiggerMode::Pet {

DESCRIBE(DigMode_Stand_Pet_Shop) { NEEDED(_config) }
DESCRIBE(NextEgg) { NEEDED(_stall) }
DESCRIBE(DigMode_Stand_Pet_Special) { NEEDED(_petConfig) }

void DigMode_Stand_Pet_Shop::ClosePetShop() { DigMode_Static::ClosePetShop(); }
void DigMode_Stand_Pet_Shop::OnTriggerEnterFunc(CVK_Character& character) {
    if (character.IsPlayer() && !DigMode_Gacha_Static::Instance().IsInProgress.value()) OnPlayerEnter();
}
void DigMode_Stand_Pet_Shop::OnTriggerExitFunc(CVK_Character& character) {
    if (character.IsPlayer()) OnPlayerExit();
}

// Having exactly the price is enough: 500 in the wallet is due for an egg that costs 500.
bool NextEgg::IsDue() const {
    const EggGachaConfig& eggs = *_stall->Config();
    return PetData::HasRoom() && Game::DataCurrency::Get(eggs.CurrencyType).value() >= eggs.CostConverted();
}

// Asking has a side effect: the player is told when there is no room.
bool DigMode_Stand_Pet_Special::CanReceive() const {
    if (!PetData::HasRoom()) UINotificationText::Push(_petConfig->MsgNoRoom());
    return PetData::HasRoom();
}
std::function<void()> DigMode_Stand_Pet_Special::Reward() const {
    // Captures the pet and not the stand, so the reward doesn't depend on the stand still being
    // there. Only a pet that was really received is revealed.
    return [pet = _petConfig] {
        if (pet->Receive()) pet->Reveal();
    };
}
void DigMode_Stand_Pet_Special::OnTriggerEnterFunc(CVK_Character& character) {
    if (character.IsPlayer() && !DigMode_Static::PopupConfirmPet) OnPlayerEnter();
}
void DigMode_Stand_Pet_Special::OnTriggerExitFunc(CVK_Character& character) {
    if (character.IsPlayer()) OnPlayerExit();
}

} // namespace DiggerMode::Pet
