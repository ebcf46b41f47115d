/*
 * Draws the details of one pet and hands the clicks on its buttons to DataPet. Show keeps the
 * uuid, and the handlers read it when they are clicked, so they are added once and serve whichever
 * pet was shown last. Show ends with UpdateCraft, which works from that stored uuid and must
 * therefore run after it is set.
 */
#include "game/tower/pets/bag/MRV_Inventory_Pet_Preview.h"

#include "engine/base/Format.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/egg/FactoryRarity.h"
#include "game/hub/shared/ButtonAnswer.h"
#include "game/hub/shared/GameConstants.h"
#include "game/tower/pets/DataPet.h"
#include "game/tower/pets/Factory_MRV_Pet.h"

using Game::Pet::DataPet;

DESCRIBE(MRV_Inventory_Pet_Preview) {
    NEEDED(_root, _imageFrame, _rarityDots, _imgPetIcon, _craftIcon, _txtRarity, _txtName, _txtCoinFactor, _goLocked)
    NEEDED(_btnEquip, _btnUnequip, _btnLock, _btnUnlock, _btnCraft, _txtCraft)
}

// The list shows it anew after each change.
void MRV_Inventory_Pet_Preview::onCreate() {
    _btnEquip->_onClick.add(this, [this] { DataPet::instance().Equip(_petUUID); });
    _btnUnequip->_onClick.add(this, [this] { DataPet::instance().Unequip(_petUUID); });
    _btnLock->_onClick.add(this, [this] { DataPet::instance().SetLock(_petUUID, true); });
    _btnUnlock->_onClick.add(this, [this] { DataPet::instance().SetLock(_petUUID, false); });
    _btnCraft->_onClick.add(this, &Self::ButtonCraft_OnClick);
}

void MRV_Inventory_Pet_Preview::Show(const std::string& uuid) {
    _petUUID = uuid;
    const Ref<EggPet> kind = DataPet::instance().KindOf(uuid);
    // A uuid without a kind hides the whole view and ends here. That has to come before GetSingle,
    // whose result is dereferenced without a test of its own.
    _root->setActive(bool(kind));
    if (!kind) return;
    const MRV_Pet_Data_Single& pet = *DataPet::instance().GetSingle(uuid);
    const CraftStep size = CraftStep::of(Factory_MRV_Pet::instance().Crafts(), pet.LvCraft);
    _imageFrame->setCandy(FactoryRarity::Get(kind->RarityType).Frame);
    // One dot more than the value of the rarity: value 0 still shows one dot, value 3 shows four.
    _rarityDots->setCount(int(kind->RarityType) + 1);
    _txtRarity->setText(nameOf(kind->RarityType));
    _imgPetIcon->setSprite(kind->Thumbnail);
    _imgPetIcon->object().setLocalScale(vec3(size.PetScale));
    _craftIcon->object().setActive(pet.LvCraft > 0);
    _craftIcon->setSprite(size.Icon);
    _txtName->setText(kind->Name);
    _txtCoinFactor->setText(Factory_MRV_Pet::instance().FactorWithCraft(*kind, pet.LvCraft));
    _goLocked->setActive(pet.IsLocked);
    const bool isEquipped = DataPet::instance().IsEquipped(uuid);
    // The buttons come in pairs that share one flag, so one of each pair is visible and the other
    // hidden.
    _btnEquip->object().setActive(!isEquipped);
    _btnUnequip->object().setActive(isEquipped);
    _btnLock->object().setActive(!pet.IsLocked);
    _btnUnlock->object().setActive(pet.IsLocked);
    UpdateCraft();
}

void MRV_Inventory_Pet_Preview::UpdateCraft() {
    DataPet& pets = DataPet::instance();
    _btnCraft->setInteractable(pets.IsCraftable(_petUUID));
    // The list's size counts one more: a list of 2 with a stack of 5 reads (3/5).
    _txtCraft->setText(pets.IsCraftmax(_petUUID) ? "Maximum size reached"
                                                 : format("Craft to Big <color=#FFEB04>({0}/{1})</color>",
                                                          pets.GetAllWithSameConfig(_petUUID).size() + 1,
                                                          Factory_MRV_Pet::instance().RequireCraftStack()));
}
void MRV_Inventory_Pet_Preview::ButtonCraft_OnClick() {
    // A craft that fails ends without effect or message.
    if (!DataPet::instance().Craft(_petUUID)) return;
    ButtonAnswer::Bought(_imageFrame->object());
    UINotificationText::Push(GameConstants::MsgCraftSuccessfully);
}
