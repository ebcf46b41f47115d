// The pet that is chosen in the bag, and what can be done with it.
#pragma once
#include "engine/scene/Component.h"

class Button;
class Dots;
class Image;
class LivingPet;
class Shape;
class Text;

class PetBagPreview : public Component {
    COMPONENT(PetBagPreview, Component)
public:
    void Show(const std::string& uuid); // nothing for nobody
    void Hide() { _root->setActive(false); }

    // Given, and not called by the game yet
    bool IsPetValid() const;

private:
    void onCreate() override;
    void onFirstFrame() override;
    void UpdateButton();
    void ButtonCraft_OnClick();

    Ref<SceneObject> _root;
    Ref<Shape> _imageFrame;
    Ref<Dots> _rarityDots;
    Ref<LivingPet> _pet;
    Ref<Image> _craftIcon;
    Ref<Text> _txtRarity, _txtName, _txtCoinFactor;
    Ref<Button> _btnEquip, _btnUnequip, _btnLock, _btnUnlock, _btnCraft;
    Ref<Text> _txtCraft;

    std::string _petUUID;
};
