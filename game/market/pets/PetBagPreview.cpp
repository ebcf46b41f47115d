/*
 * Shows the chosen pet and passes what its buttons ask for on to the keeper in OpenBag. It follows
 * OpenBag's uuid: a new choice calls Show, which fills the panel or hides it if there is no such
 * pet. The buttons work on _petUUID, the uuid shown last. After equipping or crafting they tell
 * the news that make the grid and this panel draw again.
 */
#include "game/market/pets/PetBagPreview.h"

#include "engine/base/Format.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Shape.h"
#include "engine/ui/elements/Text.h"
#include "engine/ui/kit/Decor.h"
#include "game/core/ui/UINotificationText.h"
#include "game/core/widgets/TextUtilities.h"
#include "game/hub/egg/FactoryRarity.h"
#include "game/hub/shared/ButtonAnswer.h"
#include "game/hub/shared/GameConstants.h"
#include "game/market/pets/BagKeeper.h"
#include "game/market/pets/LivingPet.h"
#include "game/market/pets/OpenBag.h"

DESCRIBE(PetBagPreview) {
    NEEDED(_root, _imageFrame, _rarityDots, _pet, _craftIcon, _txtRarity, _txtName, _txtCoinFactor)
    NEEDED(_btnEquip, _btnUnequip, _btnLock, _btnUnlock, _btnCraft, _txtCraft)
    OPERATIONS(Show, Hide)
    d.also("_txtBoostFactor", "_txtCoinFactor");
    // The pet is there itself, in a frame of its rarity.
    d.ignored("frameDevine", "petContainer", "imgPetIcon", "frameBtnCraft", "txtMaxEquip");
}

void PetBagPreview::onCreate() {
    OpenBag::SelectedUUID.eventValueChanged.add(this, &Self::Show);
    _btnEquip->_onClick.add(this, [this] {
        // The seat is false if the pet found none, and then nothing is told.
        if (PetSeat seat = OpenBag::Pets->EquipPet(_petUUID)) OpenBag::Pets->TellEquipped(_petUUID, seat.index);
    });
    _btnUnequip->_onClick.add(this, [this] {
        if (OpenBag::Pets->UnequipPet(_petUUID)) OpenBag::Pets->News().PetUpdated.Tell();
    });
    _btnLock->_onClick.add(this, [this] { OpenBag::Pets->LockPet(_petUUID); });
    _btnUnlock->_onClick.add(this, [this] { OpenBag::Pets->UnlockPet(_petUUID); });
    _btnCraft->_onClick.add(this, &Self::ButtonCraft_OnClick);
    // Stays hidden until a choice arrives.
    Hide();
}
void PetBagPreview::onFirstFrame() { // by now it is known whose bag it is
    // The same pet is shown again, because its equip and unequip buttons have to change places.
    OpenBag::Pets->News().UpdateEquipped.Heard.add(this, [this] { Show(_petUUID); });
}

bool PetBagPreview::IsPetValid() const { return OpenBag::Pets->IsPetValid(_petUUID); }

void PetBagPreview::Show(const std::string& uuid) {
    // Kept even for nobody, so a later refresh doesn't bring back the pet before.
    _petUUID = uuid;
    const Ref<EggPet> kind = refCast<EggPet>(OpenBag::Pets->Catalogue().GetByUUID(uuid));
    // An unknown uuid and a kind that isn't an EggPet both end here; the lines below count on a
    // pet that is there.
    if (!kind) return Hide();
    _root->setActive(true);
    const OwnedPet& pet = *OpenBag::Pets->GetSingle(uuid);
    const Pet_Craft_Info size = Pet_Craft_Info::of(OpenBag::Pets->Catalogue().Crafts(), pet.LvCraft);
    _imageFrame->setCandy(FactoryRarity::Get(kind->RarityType).Frame);
    _rarityDots->setCount(int(kind->RarityType) + 1);
    _txtRarity->setText(nameOf(kind->RarityType));
    // The craft level enlarges the figure itself, through the scale of its craft entry.
    _pet->Show(kind->AssetReference, kind->Thumbnail, size.PetScale);
    _craftIcon->object().setActive(pet.LvCraft > 0);
    _craftIcon->setSprite(size.Icon);
    _txtName->setText(kind->PetName);
    _txtCoinFactor->setText(kind->CoinFactorWithCraft(pet.LvCraft));
    UpdateButton();
}

// Needs a valid _petUUID, since the pet is read without a test; Show calls it after its own check.
void PetBagPreview::UpdateButton() {
    const PetCatalogue& catalogue = OpenBag::Pets->Catalogue();
    const bool isEquipped = OpenBag::Pets->IsEquipped(_petUUID),
               isLocked = OpenBag::Pets->GetSingle(_petUUID)->IsLocked;
    _btnEquip->object().setActive(!isEquipped);
    _btnUnequip->object().setActive(isEquipped);
    _btnLock->object().setActive(!isLocked);
    _btnUnlock->object().setActive(isLocked);
    _btnCraft->setInteractable(catalogue.IsCraftable(_petUUID));
    // At the highest level there is nothing left to count, so the text with the numbers is
    // skipped.
    if (catalogue.IsCraftmax(_petUUID)) return _txtCraft->setText("Maximum size reached");
    const std::string count =
        format("({0}/{1})", OpenBag::Pets->GetAllWithSameConfig(_petUUID).size() + 1, catalogue.RequireCraftStack());
    _txtCraft->setText("Craft to Big " + TextUtilities::ColorizeText(count, Color::hex(0xFFEB04)));
}
void PetBagPreview::ButtonCraft_OnClick() {
    if (!OpenBag::Pets->Craft(_petUUID)) return;
    ButtonAnswer::Bought(_imageFrame->object());
    UINotificationText::Push(GameConstants::MsgCraftSuccessfully);
    // Grown has to be told first: the grid answers TryEquipBest by choosing the first pet, which
    // calls Show and may put another uuid into _petUUID. The grid notes the grown one and points
    // it out when it next draws.
    OpenBag::Pets->News().Grown.Tell(_petUUID);
    OpenBag::Pets->News().TryEquipBest.Tell();
}
