/*
 * Runs the storage window, from loading the pets to equipping the best. LoadPets fills _allPets,
 * RefreshPetInventory picks the owned ones from it, and ApplySearchAndSort and ShowEquippedPets
 * build the grid and the row. Cells are destroyed and made anew on a refresh, so the selection is
 * kept here and not in them. A click on a cell goes to ShowDetails, which puts the preview in the
 * favourite's place.
 */
#include "game/bubblegum/pets/PetStorageItemUIManager.h"

#include "engine/base/Text.h"
#include "engine/scene/Template.h"
#include "game/bubblegum/pets/PetStorageItemUI.h"
#include "game/core/extensions/ExtensionsSceneObject.h"
#include "game/market/pets/BestTeam.h"

namespace Game::Pelodrin::Pets::Storage {

using PlayerData::PlayerDataManager;

DESCRIBE(PetStorageItemUIManager) {
    NEEDED(petAssetLabel, previewPanel, petGridContainer, equippedPetsContainer, petItemPrototype)
    NEEDED(equippedPetItemPrototype, petPreview, equippedCountText, bestTeam)
    FIELDS(searchInput, sortDropdown, freePlacePrototype, nobody, favourite)
    OPERATIONS(RefreshPetInventory, EquipBestPets)
}

static int levelOf(Ref<PetSO> pet) { return PlayerDataManager::Instance()->GetPetCurrentLevel(pet); }
// Pairs compare by rarity first and by level only between equals, so a rarer pet at level 1
// outranks a less rare one at level 9.
static auto worthOf(Ref<PetSO> pet) { return std::pair(pet->Rarity(), levelOf(pet)); }

void PetStorageItemUIManager::onEnable() {
    ShowPreview(false);
    // Cleared before the refresh, which would otherwise ring a cell whose details are hidden.
    _selected = nullptr;
    RefreshPetInventory();
}

void PetStorageItemUIManager::onFirstFrame() {
    if (sortDropdown) {
        // Must keep the sequence of Order, since the chosen index is cast to it.
        sortDropdown->setOptions({"Name", "Rarity", "Level"});
        sortDropdown->_onChange.add(this, &PetStorageItemUIManager::ApplySearchAndSort);
    }
    if (searchInput) searchInput->_onChange.add(this, &PetStorageItemUIManager::ApplySearchAndSort);
    PlayerDataManager::Instance()->onEquippedPetsChanged.add(this, &PetStorageItemUIManager::RefreshPetInventory);
    // Nobody waits for this. Until the pets are loaded the window works with an empty list, and
    // the refresh at the end of LoadPets fills it.
    LoadPets().forget();
}

Task<> PetStorageItemUIManager::LoadPets() {
    _allPets = co_await Items::LoadItems<PetSO>(petAssetLabel, "pets");
    RefreshPetInventory();
}

void PetStorageItemUIManager::RefreshPetInventory() {
    if (!running()) return; // it does so when it opens
    _allOwnedPets.clear();
    for (const Ref<PetSO>& pet : _allPets)
        if (PlayerDataManager::Instance()->GetItemCount(*pet) > 0) _allOwnedPets.push_back(pet);
    if (nobody) nobody->setActive(_allOwnedPets.empty());
    // Among equals the first one wins. An empty list gives end(), which must not be read, hence
    // the test below.
    const auto best = std::ranges::max_element(_allOwnedPets, {}, worthOf);
    if (favourite && best != _allOwnedPets.end()) favourite->Show(*best);
    bestTeam->Show(PlayerDataManager::Instance()->IsPetWaiting());
    ApplySearchAndSort();
    ShowEquippedPets();
}

void PetStorageItemUIManager::ApplySearchAndSort() {
    // Both sides are put in lower case, so "CAT" finds "Cat", anywhere in the name.
    const std::string wanted = searchInput ? lower(searchInput->text()) : "";
    PetList pets;
    for (const Ref<PetSO>& pet : _allOwnedPets)
        if (!PlayerDataManager::Instance()->IsPetEquipped(pet) && lower(pet->ItemName()).find(wanted) != wanted.npos)
            pets.push_back(pet);
    // The choice settles the order within one rarity, because the stable sort by rarity that
    // follows keeps equals as they are. By name, a common Ant and the rare Cat and Bee end up as
    // Bee, Cat, Ant.
    switch (sortDropdown ? Order(sortDropdown->value()) : Order::Rarity) {
    case Order::Name: std::ranges::stable_sort(pets, {}, [](Ref<PetSO> pet) { return pet->ItemName(); }); break;
    case Order::Level: std::ranges::stable_sort(pets, std::greater(), levelOf); break;
    case Order::Rarity: break;
    }
    // The rarest always come first.
    std::ranges::stable_sort(pets, std::greater(), [](Ref<PetSO> pet) { return pet->Rarity(); });
    ExtensionsTransform::DestroyChildren(petGridContainer);
    for (const Ref<PetSO>& pet : pets) AddCell(pet, petItemPrototype, petGridContainer);
    constexpr size_t seen = 5; // a newcomer looks at free places, and not at an empty window
    // Three pets leave two free places, and five or more leave none.
    for (size_t i = pets.size(); freePlacePrototype && i < seen; i++)
        World::instantiate(freePlacePrototype, petGridContainer);
}

void PetStorageItemUIManager::ShowEquippedPets() {
    Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    const PetList& pets = player->EquippedPets();
    equippedCountText->setText(format("{0}/{1} Equipped", pets.size(), player->GetMaxEquippedPets()));
    ExtensionsTransform::DestroyChildren(equippedPetsContainer);
    for (const Ref<PetSO>& pet : pets) AddCell(pet, equippedPetItemPrototype, equippedPetsContainer);
}

void PetStorageItemUIManager::AddCell(Ref<PetSO> pet, Ref<Template> prototype, Ref<SceneObject> container) {
    Ref<PetStorageItemUIUpdater> cell = World::instantiate(prototype, container)->get<PetStorageItemUIUpdater>();
    cell->Setup(pet);
    // A refresh makes new cells, so the chosen pet has to get its ring back.
    cell->SetSelected(pet == _selected);
    cell->selectButton->onClick.add(this, [this, pet] { ShowDetails(pet); });
}

void PetStorageItemUIManager::ShowDetails(Ref<PetSO> pet) {
    _selected = pet;
    // Goes through grid and row alike, so the cell chosen before loses its ring.
    for (const auto& cell : object().getAllBelow<PetStorageItemUIUpdater>()) cell->SetSelected(cell->Shows(pet));
    petPreview->ShowPetDetails(pet);
    ShowPreview(true);
}
void PetStorageItemUIManager::ShowPreview(bool isShown) {
    previewPanel->setActive(isShown);
    if (favourite) favourite->object().setActive(!isShown);
}

void PetStorageItemUIManager::EquipBestPets() {
    if (_allOwnedPets.empty()) return;
    Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    // The copy can be sorted and cut while _allOwnedPets stays whole. It also holds still if a
    // change of the team runs RefreshPetInventory, which refills that list.
    PetList best = _allOwnedPets;
    std::ranges::stable_sort(best, std::greater(), worthOf);
    // The smaller number counts: two pets for three places gives two, and the list is never padded
    // with nulls.
    best.resize(std::min(best.size(), size_t(player->GetMaxEquippedPets())));
    // Clears the old team first, so that its pets don't take places from the best.
    player->ClearEquippedPets();
    for (const Ref<PetSO>& pet : best) player->EquipPet(pet);
    // An open preview may show a pet that has just joined or left the team.
    if (previewPanel->active()) petPreview->UpdatePetInfo();
}

} // namespace Game::Pelodrin::Pets::Storage
