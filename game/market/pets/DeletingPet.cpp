/*
 * Opens the catalogue's dialog about one pet and leaves the deleting to its confirm button. True
 * only means that the question was asked.
 */
#include "game/market/pets/DeletingPet.h"

#include "game/core/ui/UINotificationText.h"
#include "game/hub/shared/GameConstants.h"
#include "game/market/goods/OfferDialog.h"
#include "game/market/pets/PetKeeper.h"

bool AskToDelete(PetKeeper& pets, const std::string& uuid) {
    const Ref<PetKind> kind = pets.KindOf(uuid);
    const Ref<OfferDialog> dialog = kind ? pets.Catalogue().GetConfirm() : nullptr;
    if (!dialog) return false;
    dialog->Warn();
    // Keeps its own copy of the uuid and looks the pet up again, as it may have been locked since.
    // The keeper is held by reference and must outlive the dialog.
    auto deletePet = [&pets, uuid] {
        const OwnedPet* pet = pets.GetSingle(uuid);
        if (pet && pet->IsLocked) return UINotificationText::Push(GameConstants::MsgCannotDeleteLockedPet);
        pets.DeletePet(uuid);
    };
    dialog->Construct({.Title = "DELETE PET?",
                       .Description = "Do you want to delete pet?",
                       .OnConfirm = deletePet,
                       .IsAdvised = false},
                      kind->Shown());
    return true;
}
