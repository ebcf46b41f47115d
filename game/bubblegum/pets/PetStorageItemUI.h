// A pet as it lies in the player's storage, and what one looks like from near.
#pragma once
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Slider.h"
#include "engine/ui/elements/Text.h"
#include "game/bubblegum/items/PetSO.h"
#include "game/toolkit/ui/Buttons.h"

class LivingPet;
class Shape;

namespace Game::Pelodrin::Pets::Storage {

// One cell of the grid, or of the row of those that are along.
class PetStorageItemUIUpdater : public Component {
    COMPONENT(PetStorageItemUIUpdater, Component)
public:
    void Setup(Ref<PetSO> pet);
    void UpdateUI(); // its level may have grown
    void SetSelected(bool isSelected);
    bool Shows(const Ref<PetSO>& pet) const { return pet == _petSO; }
    Ref<Jorrin::JorrinFramework::UI::CustomButton> selectButton;

private:
    std::vector<CandyName> rarityBackgrounds; // from Common on
    Ref<Image> petIcon;
    Ref<Text> levelText;
    Ref<Shape> background;
    Ref<SceneObject> ring; // round the one whose details are shown
    Ref<PetSO> _petSO;
};

// What a pet adds to the finds of one item.
class PetBuffItemUI : public Component {
    COMPONENT(PetBuffItemUI, Component)
public:
    void Setup(Ref<Items::ItemSO> itemSO, int buffValue, BuffType buffType);

private:
    Ref<Image> itemIcon;
    Ref<Text> buffText;
};

// One alive, on the card of its rarity.
class PetPortrait : public Component {
    COMPONENT(PetPortrait, Component)
public:
    void Show(const PetSO& pet);

private:
    std::vector<CandyName> rarityBackgrounds; // from Common on
    Ref<LivingPet> livingPet;
    Ref<Shape> background;
};

// What a pet is good for: so many more bubbles, and more of some finds.
class PetFigures : public Component {
    COMPONENT(PetFigures, Component)
public:
    void Show(Ref<PetSO> pet);

private:
    Ref<PetPortrait> portrait;
    Ref<Text> petNameText, rarityText, bubbleBuffText;
    Ref<SceneObject> buffContainer;
    Ref<Template> buffItemPrototype;
};

class PetStorageItemPreview : public PetFigures {
    COMPONENT(PetStorageItemPreview, PetFigures)
public:
    void ShowPetDetails(Ref<PetSO> pet);
    void UpdatePetInfo();
    void HandleEquipAndUnequipPet();

private:
    void UpdateEquipButton();

    Ref<Text> levelText, progressText, equipButtonText;
    Ref<Slider> levelProgressBar; // on the way to the next level
    Ref<Button> equipButton;
    Ref<Image> equipButtonIcon;
    Ref<PetSO> _currentPet;
};

} // namespace Game::Pelodrin::Pets::Storage
