/*
 * Fills the views of a single pet: a cell in a list, a portrait on a coloured card, its figures,
 * and a preview with level and equip button. The preview builds on the figures, which hold a
 * portrait, so ShowPetDetails passes through UpdatePetInfo and Show down to the portrait. Levels,
 * counts and the equipped state are read from the player's data while drawing, so a view has to be
 * refreshed after they change.
 */
#include "game/bubblegum/pets/PetStorageItemUI.h"

#include "engine/scene/Template.h"
#include "engine/ui/elements/Shape.h"
#include "game/bubblegum/pets/EggHatchingVisual.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/core/extensions/ExtensionsSceneObject.h"
#include "game/market/pets/LivingPet.h"

namespace Game::Pelodrin::Pets::Storage {

using PlayerData::PlayerDataManager;

DESCRIBE(PetStorageItemUIUpdater) { NEEDED(selectButton, rarityBackgrounds, petIcon, levelText, background, ring) }
DESCRIBE(PetBuffItemUI) { NEEDED(itemIcon, buffText) }
DESCRIBE(PetPortrait) { NEEDED(rarityBackgrounds, livingPet, background) }
DESCRIBE(PetFigures) { NEEDED(portrait, petNameText, rarityText, bubbleBuffText, buffContainer, buffItemPrototype) }
DESCRIBE(PetStorageItemPreview) {
    NEEDED(levelText, progressText, equipButtonText, equipButtonIcon, levelProgressBar, equipButton)
    OPERATIONS(HandleEquipAndUnequipPet, UpdatePetInfo)
    d.ignored("petIcon", "background", "rarityBackgrounds"); // its portrait
}

// Gives the cell and the preview the same wording.
static std::string levelOf(Ref<PetSO> pet) {
    return format("Level {0}", PlayerDataManager::Instance()->GetPetCurrentLevel(pet));
}

void PetStorageItemUIUpdater::Setup(Ref<PetSO> pet) {
    _petSO = pet;
    UpdateUI();
}
void PetStorageItemUIUpdater::UpdateUI() {
    // UpdateUI can be called from outside before Setup has named a pet.
    if (!_petSO) return;
    petIcon->setSprite(_petSO->IconSprite());
    levelText->setText(levelOf(_petSO));
    background->setCandy(ForRarity(rarityBackgrounds, _petSO->Rarity()).name);
}

void PetStorageItemUIUpdater::SetSelected(bool isSelected) {
    selectButton->SetSelected(isSelected);
    ring->setActive(isSelected);
}

void PetBuffItemUI::Setup(Ref<Items::ItemSO> itemSO, int buffValue, BuffType buffType) {
    itemIcon->setSprite(itemSO->IconSprite());
    // A value of 3 reads "+3" for Plus and "×3" for any other type.
    buffText->setText((buffType == BuffType::Plus ? "+" : "×") + std::to_string(buffValue));
}

// ---- one from near ----

void PetPortrait::Show(const PetSO& pet) {
    livingPet->Show({pet.PetPrototype()->address()}, pet.IconSprite());
    background->setCandy(ForRarity(rarityBackgrounds, pet.Rarity()).name);
}

void PetFigures::Show(Ref<PetSO> pet) {
    portrait->Show(*pet);
    rarityText->setText(nameOf(pet->Rarity()));
    rarityText->setColor(Gacha::EggHatchingVisual::GetRarityColor(pet->Rarity()));
    petNameText->setText(pet->ItemName());

    Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    bubbleBuffText->setText(format("+{0}", player->GetPetBubbleCountBuff(pet)));
    // Show runs again for other pets, and without this their buffs would pile up below the earlier
    // ones.
    ExtensionsTransform::DestroyChildren(buffContainer);
    // Each level above the first multiplies by 1.3. At level 3 that makes 1.69, so a buff of 10 is
    // shown as 17.
    const float growth = std::pow(1.3f, float(player->GetPetCurrentLevel(pet) - 1));
    for (const PetBuffData& buff : pet->PetBuffs())
        World::instantiate(buffItemPrototype, buffContainer)
            ->get<PetBuffItemUI>()
            ->Setup(buff.ItemSO(), roundToInt(growth * float(buff.BuffValue())), buff.Type());
}

void PetStorageItemPreview::ShowPetDetails(Ref<PetSO> pet) {
    // Kept so that UpdatePetInfo and the button can work later without being told the pet.
    _currentPet = pet;
    UpdatePetInfo();
}

void PetStorageItemPreview::UpdatePetInfo() {
    if (!_currentPet) return logWarning("No pet selected for preview.");
    Show(_currentPet);
    const int progress = PlayerDataManager::Instance()->GetPetProgressToNextLevel(_currentPet);
    levelText->setText(levelOf(_currentPet));
    // Progress 2 fills two thirds of the bar and reads "2/3 pets". The 3 stands in both lines, so
    // they have to change together.
    levelProgressBar->setValue(float(progress) / 3);
    progressText->setText(format("{0}/3 pets", progress));
    UpdateEquipButton();
}

void PetStorageItemPreview::UpdateEquipButton() {
    Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    const bool isEquipped = player->IsPetEquipped(_currentPet);
    // A pet that the player doesn't own can be looked at but shows no button.
    equipButton->object().setActive(player->GetItemCount(*_currentPet) > 0);
    // With no place left, the button still works for an equipped pet, as taking it out is what
    // makes room.
    equipButton->setInteractable(isEquipped || player->CanEquipMorePets());
    equipButton->get<Shape>()->setCandy(isEquipped ? "paper" : "leaf");
    equipButtonIcon->setSprite({isEquipped ? "home" : "paws"});
    equipButtonText->setText(isEquipped ? "Unequip" : "Equip");
}

void PetStorageItemPreview::HandleEquipAndUnequipPet() {
    Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    if (!_currentPet) return;
    if (player->IsPetEquipped(_currentPet))
        player->UnequipPet(_currentPet);
    else
        player->EquipPet(_currentPet);
    // Redraws the button alone; the figures and the level stay as they were drawn.
    UpdateEquipButton();
}

} // namespace Game::Pelodrin::Pets::Storage
