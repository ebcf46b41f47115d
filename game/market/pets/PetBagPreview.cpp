#include "game/market/pets/PetBagPreview.h"

#include "engine/base/Format.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/egg/FactoryRarity.h"
#include "game/hub/shared/ButtonAnswer.h"
#include "game/hub/shared/GameConstants.h"
#include "game/market/pets/BagKeeper.h"

DESCRIBE(PetBagPreview) {
    NEEDED(_root, _imageFrame, _rarityDots, _imgPetIcon, _craftIcon, _txtRarity, _txtName, _txtCoinFactor, _goLocked)
    NEEDED(_btnEquip, _btnUnequip, _btnLock, _btnUnlock, _btnCraft, _txtCraft)
}

// The list shows it anew after each change.
void PetBagPreview::onCreate() {
    _btnEquip->_onClick.add(this, [this] { _pets->Equip(_petUUID); });
    _btnUnequip->_onClick.add(this, [this] { _pets->Unequip(_petUUID); });
    _btnLock->_onClick.add(this, [this] { _pets->SetLock(_petUUID, true); });
    _btnUnlock->_onClick.add(this, [this] { _pets->SetLock(_petUUID, false); });
    _btnCraft->_onClick.add(this, &Self::ButtonCraft_OnClick);
}

void PetBagPreview::Show(BagKeeper& pets, const std::string& uuid) {
    _pets = &pets;
    _petUUID = uuid;
    const Ref<PetKind> kind = pets.KindOf(uuid);
    _root->setActive(bool(kind));
    if (!kind) return;
    const OwnedPet& pet = *pets.GetSingle(uuid);
    const CraftStep size = CraftStep::of(pets.Catalogue().Crafts(), pet.LvCraft);
    _imageFrame->setCandy(FactoryRarity::Get(kind->RarityType).Frame);
    _rarityDots->setCount(int(kind->RarityType) + 1);
    _txtRarity->setText(nameOf(kind->RarityType));
    _imgPetIcon->setSprite(kind->Thumbnail);
    _imgPetIcon->object().setLocalScale(vec3(size.PetScale));
    _craftIcon->object().setActive(pet.LvCraft > 0);
    _craftIcon->setSprite(size.Icon);
    _txtName->setText(kind->Name);
    _txtCoinFactor->setText(pets.FactorText(uuid));
    _goLocked->setActive(pet.IsLocked);
    const bool isEquipped = pets.IsEquipped(uuid);
    _btnEquip->object().setActive(!isEquipped);
    _btnUnequip->object().setActive(isEquipped);
    _btnLock->object().setActive(!pet.IsLocked);
    _btnUnlock->object().setActive(pet.IsLocked);
    UpdateCraft();
}

void PetBagPreview::UpdateCraft() {
    _btnCraft->setInteractable(_pets->IsCraftable(_petUUID));
    _txtCraft->setText(_pets->IsCraftmax(_petUUID) ? "Maximum size reached"
                                                   : format("Craft to Big <color=#FFEB04>({0}/{1})</color>",
                                                            _pets->GetAllWithSameConfig(_petUUID).size() + 1,
                                                            _pets->Catalogue().RequireCraftStack()));
}
void PetBagPreview::ButtonCraft_OnClick() {
    if (!_pets->Craft(_petUUID)) return;
    ButtonAnswer::Bought(_imageFrame->object());
    UINotificationText::Push(GameConstants::MsgCraftSuccessfully);
}
