/*
 * Gives a pet without an egg: a notice when there is no room, else the pet is received, the best
 * team chosen anew, and the pet revealed once no popup is open.
 */
#include "game/market/pets/PetStall.h"

#include "game/core/popups/PopupManager.h"
#include "game/core/ui/UINotificationText.h"

DESCRIBE(PetStall) { NEEDED(_petConfig) }

bool PetStall::CanReceive() const {
    const bool hasRoom = Pets().HasRoom();
    if (!hasRoom) UINotificationText::Push(_petConfig->MsgNoRoom());
    return hasRoom;
}
static Task<> reveal(Ref<EggPet> pet) {
    co_await PopupManager::NoneOpen(); // what he said yes to is still closing
    pet->Reveal();
}
void PetStall::Give(PetKeeper& pets, const Ref<EggPet>& kind) {
    // Without room nothing was received, so the team stays and nothing is revealed.
    if (!kind->Receive()) return;
    pets.EquipBest();
    reveal(kind).forget();
}
