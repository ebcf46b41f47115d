/*
 * Draws one place of the bag and turns touches on it into news. Show binds the card to a place and
 * has to come before anything else, since the other methods read that place. A touch doesn't
 * change the choice here: it tells SlotSelected, the grid sets OpenBag's uuid, and that change
 * comes back to UpdateSelected on the cards. Marks for deletion are written straight into the
 * place.
 */
#include "game/market/pets/PetBagCard.h"

#include "engine/ui/Groups.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Shape.h"
#include "engine/ui/elements/Text.h"
#include "engine/ui/kit/Decor.h"
#include "engine/ui/pointer/PointerEvent.h"
#include "game/hub/egg/FactoryRarity.h"
#include "game/market/pets/BagKeeper.h"
#include "game/market/pets/OpenBag.h"

DESCRIBE(PetBagCard) {
    NEEDED(_imgBox, _rarityDots, _petIcon, _craftIcon, _txtCoinFactor)
    NEEDED(_goEquipped, _goSelected, _goDeleteMark, _goLocked, _goGrows)
    d.also("_txtBoostFactor", "_txtCoinFactor");
    d.ignored("goCoinFactor", "goBoostFactor"); // free places have an empty text
}

void PetBagCard::onCreate() {
    UIButtonBase::onCreate();
    OpenBag::SelectedUUID.eventValueChanged.add(this, &Self::UpdateSelected);
}

void PetBagCard::Show(PetSlot& slot) {
    _data = &slot;
    const std::string& uuid = slot.PetUUID.value();
    const PetCatalogue& catalogue = OpenBag::Pets->Catalogue();
    const Ref<EggPet> kind = refCast<EggPet>(catalogue.GetByUUID(uuid));
    // A free place works with a default pet, which spares the lines below a case of their own.
    const OwnedPet pet = kind ? *OpenBag::Pets->GetSingle(uuid) : OwnedPet();
    _imgBox->setCandy(kind ? FactoryRarity::Get(kind->RarityType).Frame : FactoryRarity::Default().Frame);
    get<CanvasGroup>()->setAlpha(kind ? 1 : 0.4f); // free places stay in the background
    _rarityDots->object().setActive(bool(kind));
    _petIcon->object().setActive(bool(kind));
    _txtCoinFactor->setText(kind ? kind->CoinFactorWithCraft(pet.LvCraft) : "");
    _craftIcon->object().setActive(pet.LvCraft > 0);
    _goEquipped->setActive(OpenBag::Pets->IsEquipped(uuid));
    _goLocked->setActive(pet.IsLocked);
    _goGrows->setActive(kind && catalogue.IsCraftable(uuid));
    UpdateSelected();
    UpdateMark();
    if (!kind) return;
    // Cleared on the keeper's pet, as the one above is a copy.
    OpenBag::Pets->GetSingle(uuid)->IsDirty = false;
    // A rarity with the value 0 still gets one dot.
    _rarityDots->setCount(int(kind->RarityType) + 1);
    _petIcon->setSprite(kind->Thumbnail);
    _craftIcon->setSprite(Pet_Craft_Info::of(catalogue.Crafts(), pet.LvCraft).Icon);
}
void PetBagCard::UpdateSelected() {
    // Without the first test, free places would look chosen while nobody is, both uuids being
    // empty.
    _goSelected->setActive(!_data->IsEmpty() && _data->PetUUID.value() == OpenBag::SelectedUUID.value());
}
void PetBagCard::UpdateMark() {
    const bool isMarked = _data->IsMarkedForDelete.value();
    _goDeleteMark->setActive(isMarked);
    // In delete mode pets without a mark shrink to 0.8; marked ones and free places keep their
    // full size.
    object().setLocalScale(vec3(OpenBag::IsDeleteMode.value() && !isMarked && !_data->IsEmpty() ? 0.8f : 1));
}

void PetBagCard::Button_OnClick() {
    // Free places can't be marked, so even in delete mode a touch on one goes the usual way and
    // chooses nobody.
    if (OpenBag::IsDeleteMode.value() && !_data->IsEmpty()) {
        _data->IsMarkedForDelete.setValue(!_data->IsMarkedForDelete.value());
        UpdateMark();
    } else {
        OpenBag::SelectedSlot = this;
        OpenBag::Pets->News().SlotSelected.Tell(this);
    }
    OpenBag::Pets->News().SlotClicked.Tell();
}
void PetBagCard::onPointerDown(const PointerEvent&) {
    constexpr float HoldTime = 0.5f; // seconds
    // A new press starts the half second afresh, so two holds can't run side by side.
    _holdTween.kill();
    if (!_data->IsEmpty()) _holdTween = delayedCall(HoldTime, [this] { Held(); }, true).endWith(this);
}
