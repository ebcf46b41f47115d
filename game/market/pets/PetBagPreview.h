// The pet that is chosen in the bag, and what can be done with it.
#pragma once
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Shape.h"
#include "engine/ui/elements/Text.h"
#include "engine/ui/kit/Decor.h"

class BagKeeper;

class PetBagPreview : public Component {
    COMPONENT(PetBagPreview, Component)
public:
    void Show(BagKeeper& pets, const std::string& uuid); // nothing for nobody

private:
    void onCreate() override;
    void UpdateCraft();
    void ButtonCraft_OnClick();

    Ref<SceneObject> _root;
    Ref<Shape> _imageFrame;
    Ref<Dots> _rarityDots;
    Ref<Image> _imgPetIcon, _craftIcon;
    Ref<Text> _txtRarity, _txtName, _txtCoinFactor;
    Ref<SceneObject> _goLocked;
    Ref<Button> _btnEquip, _btnUnequip, _btnLock, _btnUnlock, _btnCraft;
    Ref<Text> _txtCraft;

    BagKeeper* _pets = nullptr; // lives as long as the game
    std::string _petUUID;
};
