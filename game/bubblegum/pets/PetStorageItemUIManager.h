// The window with all pets that the player owns: those that are along in a row, the others in a grid to search and
// sort.
#pragma once
#include "engine/ui/elements/Dropdown.h"
#include "engine/ui/elements/TextInput.h"
#include "game/bubblegum/player/PlayerDataManager.h"

class BestTeam;

namespace Game::Pelodrin::Pets::Storage {

class PetFigures;
class PetStorageItemPreview;

class PetStorageItemUIManager : public Component {
    COMPONENT(PetStorageItemUIManager, Component)
public:
    void RefreshPetInventory();
    void EquipBestPets();

private:
    using PetList = PlayerData::PetList;
    enum class Order { Name, Rarity, Level }; // as the list of them says

    void onEnable() override;
    void onFirstFrame() override;
    Task<> LoadPets();
    void ApplySearchAndSort();
    void ShowEquippedPets();
    void ShowDetails(Ref<PetSO> pet);
    void ShowPreview(bool isShown);
    void AddCell(Ref<PetSO> pet, Ref<Template> prototype, Ref<SceneObject> container);

    std::string petAssetLabel; // a folder of content
    Ref<SceneObject> previewPanel, petGridContainer, equippedPetsContainer;
    Ref<SceneObject> nobody;   // shown while the player has no pets
    Ref<PetFigures> favourite; // his best one, until one is chosen
    Ref<Template> petItemPrototype, freePlacePrototype, equippedPetItemPrototype;
    Ref<PetStorageItemPreview> petPreview;
    Ref<BestTeam> bestTeam;
    Ref<TextInput> searchInput;
    Ref<Dropdown> sortDropdown;
    Ref<Text> equippedCountText;
    PetList _allPets, _allOwnedPets;
    Ref<PetSO> _selected; // whose details are shown
};

} // namespace Game::Pelodrin::Pets::Storage
