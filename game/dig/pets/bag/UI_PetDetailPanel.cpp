/*
 * Follows EventPetSelected: a pet in the event is shown, an event without one hides the panel. It
 * keeps just the UUID and looks the pet up anew at each update, so what it shows comes from the
 * current data. The buttons hand that UUID to PetData or PetCraftingSystem and don't redraw
 * anything themselves; the next selection event does that.
 */
#include "game/dig/pets/bag/UI_PetDetailPanel.h"

#include "engine/base/Format.h"
#include "game/dig/pets/PetCraftingSystem.h"
#include "game/dig/pets/PetData.h"
#include "game/hub/egg/FactoryRarity.h"
#include "game/hub/lessons/HandHint.h"
#include "game/hub/shared/ButtonAnswer.h"
#include "game/market/pets/LivingPet.h"

namespace DiggerMode::Pet {

DESCRIBE(UI_PetDetailPanel) {
    NEEDED(_root, _rarityFrameImage, _rarityDots, _pet, _txtRarity, _txtName, _txtCoinFactor, _craftIcon)
    NEEDED(_btnEquip, _btnUnequip, _btnLock, _btnUnlock, _btnCraft, _txtCraft, _handCraft)
    OPERATIONS(Show, Hide, UpdateGUI, UpdateEmpty, UpdateCraft, UpdateButton)
    // The pet is there itself, in a frame of its rarity.
    d.ignored("frameDevine", "imgPetIcon", "frameBtnCraft", "matGrayScale");
}

void UI_PetDetailPanel::onCreate() {
    // The list chooses anew after each change.
    StaticBus<EventPetSelected>::Subscribe(this,
                                           [this](auto& event) { event.PetData ? Show(event.PetData->UUID) : Hide(); });
    _btnEquip->_onClick.add(this, [this] { PetData::EquipPet(_petUUID); });
    _btnUnequip->_onClick.add(this, [this] { PetData::UnequipPet(_petUUID); });
    _btnLock->_onClick.add(this, [this] { PetData::LockPet(_petUUID); });
    _btnUnlock->_onClick.add(this, [this] { PetData::UnlockPet(_petUUID); });
    _btnCraft->_onClick.add(this, &Self::Craft);
    // Nobody is chosen yet, so the panel stays hidden until the first event with a pet.
    UpdateEmpty();
}

bool UI_PetDetailPanel::IsPetValid() const { return PetData::GetSingle(_petUUID); }
void UI_PetDetailPanel::Show(const std::string& petUUID) {
    _petUUID = petUUID;
    UpdateGUI();
}

void UI_PetDetailPanel::UpdateGUI() {
    const PetInstanceData* pet = PetData::GetSingle(_petUUID);
    const Ref<PetKind> config = pet ? pet->Config() : nullptr;
    // A UUID without a pet and a pet without a known kind both end here, so pet and config can be
    // used freely below.
    if (!config) return UpdateEmpty();
    _root->setActive(true);
    _rarityFrameImage->setCandy(FactoryRarity::Get(config->RarityType).Frame);
    // Rarities count from 0 and dots from 1: the value 2 gives three dots.
    _rarityDots->setCount(int(config->RarityType) + 1);
    _txtRarity->setText(nameOf(config->RarityType));
    _pet->Show(config->AssetReference, config->Thumbnail,
               Pet_Craft_Info::of(PetFactory::instance().Crafts(), pet->LvCraft).PetScale);
    _txtName->setText(config->PetName);
    _txtCoinFactor->setText(format("x{0:N2}", pet->Worth()));
    _craftIcon->setActive(pet->LvCraft > 0);
    UpdateButton();
}

// _petUUID must name an existing pet here, as the result of GetSingle is used without a check.
// UpdateGUI has made sure of that before it calls.
void UI_PetDetailPanel::UpdateButton() {
    const bool isEquipped = PetData::IsEquipped(_petUUID), isLocked = PetData::GetSingle(_petUUID)->IsLocked;
    // Of each pair of buttons exactly one is there, depending on the state that it would change.
    _btnEquip->object().setActive(!isEquipped);
    _btnUnequip->object().setActive(isEquipped);
    _btnLock->object().setActive(!isLocked);
    _btnUnlock->object().setActive(isLocked);
    UpdateCraft();
}

void UI_PetDetailPanel::UpdateCraft() {
    const bool canCraft = PetCraftingSystem::CanCraft(_petUUID);
    _btnCraft->setInteractable(canCraft);
    _handCraft->ShowWhile(canCraft);
    // The number before the slash is one more than GetAllWithSameConfig returns: two found there
    // read as 3.
    _txtCraft->setText(PetFactory::instance().IsCraftMax(_petUUID)
                           ? "Maximum level reached"
                           : format("Craft to Big ({0}/{1})", PetData::GetAllWithSameConfig(_petUUID).size() + 1,
                                    PetFactory::instance().RequireCraftStack()));
}

void UI_PetDetailPanel::Craft() {
    // The frame answers rather than the button, and just when the crafting has succeeded.
    if (PetCraftingSystem::Craft(_petUUID)) ButtonAnswer::Bought(_rarityFrameImage->object());
}

} // namespace DiggerMode::Pet
