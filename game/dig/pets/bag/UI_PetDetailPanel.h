// The pet that is chosen in the bag, and what can be done with it.
#pragma once
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Shape.h"
#include "engine/ui/elements/Text.h"
#include "engine/ui/kit/Decor.h"

class HandHint;
class LivingPet;

namespace DiggerMode::Pet {

class UI_PetDetailPanel : public Component {
    COMPONENT(UI_PetDetailPanel, Component)
public:
    void Show(const std::string& petUUID); // nothing for nobody
    void Hide() { UpdateEmpty(); }
    void UpdateEmpty() { _root->setActive(false); }
    void UpdateGUI();
    void UpdateButton();
    void UpdateCraft();

    // Given, and not called by the game yet
    bool IsPetValid() const;

private:
    void onCreate() override;
    void Craft();

    Ref<SceneObject> _root;
    Ref<Shape> _rarityFrameImage;
    Ref<Dots> _rarityDots;
    Ref<LivingPet> _pet;
    Ref<Text> _txtRarity, _txtName, _txtCoinFactor;
    Ref<SceneObject> _craftIcon;
    Ref<Button> _btnEquip, _btnUnequip, _btnLock, _btnUnlock, _btnCraft;
    Ref<Text> _txtCraft;
    Ref<HandHint> _handCraft;
    std::string _petUUID; // empty for none
};

} // namespace DiggerMode::Pet
