#include "game/market/eggs/EggStall.h"

#include "game/core/numbers/UtilsNumber.h"
#include "game/market/eggs/HatchPopup.h"
#include "game/market/pets/PetCatalogue.h"

DESCRIBE(EggStall) {
    NEEDED(_txtCost)
    FIELDS(_pointer)
}

Ref<PopupPart> EggStall::OpenShop() { return Catalogue().CreateGacha(Machine()); }
void EggStall::onFirstFrame() { _txtCost->setText(UtilsNumber::Format(Machine()->CostConverted())); }
