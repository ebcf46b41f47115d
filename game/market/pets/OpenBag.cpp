/*
 * Resets, picks and switches the state that the cards, the grid and the preview share.
 */
#include "game/market/pets/OpenBag.h"

#include "game/market/pets/BagKeeper.h"

void OpenBag::Clean() {
    IsDeleteMode.setValue(false);
    SelectedUUID.setValue("");
    SelectedSlot = nullptr;
}
void OpenBag::PickFirstSlotPet() { UpdateSelectedPet(Pets ? Pets->Bag().SlotPets().front().PetUUID.value() : ""); }
void OpenBag::ToggleDeleteMode() {
    // Read before the marks are cleared, because UnsetMarkForDelete switches the mode off itself;
    // read afterwards, the mode could not be left.
    const bool isOn = !IsDeleteMode.value();
    if (Pets) Pets->Bag().UnsetMarkForDelete();
    IsDeleteMode.setValue(isOn);
    if (Pets) Pets->News().DeleteModeToggled.Tell();
}
