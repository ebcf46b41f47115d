// Buttons that open shops for diggers, wherever they are.
#pragma once
#include "game/core/ui/UIButtons.h"

namespace DiggerMode::Pickaxe::UI {
class PickaxeShopButton : public UIButtonBase {
    COMPONENT(PickaxeShopButton, UIButtonBase)
public:
    void OpenShop();

private:
    void Button_OnClick() override { OpenShop(); }
    Ref<Template> pickaxeShopPrototype;
    Ref<SceneObject> shopParent; // where popups are when not given
};
} // namespace DiggerMode::Pickaxe::UI

namespace DiggerMode::CharacterSkin::UI {
class DigMode_CharacterSkin_ShopButton : public UIButtonBase {
    COMPONENT(DigMode_CharacterSkin_ShopButton, UIButtonBase)
public:
    void OpenShop();

private:
    void Button_OnClick() override { OpenShop(); }
    Ref<SceneObject> shopParent; // the same
};
} // namespace DiggerMode::CharacterSkin::UI
