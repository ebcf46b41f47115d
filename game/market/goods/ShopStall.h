// A place in the world whose popup is open for as long as the player stands there. The minigame tells who comes:
//
//   class Stand_Bomb_Shop : public ShopStall, public CVK_ICharacterCollidable {
//       COMPONENT(Stand_Bomb_Shop, ShopStall)
//       Ref<Template> ShopPopup() const override { return Asset::only<BombFactory>().ShopPopup(); }
//       void OnTriggerEnterFunc(CVK_Character& who) override { if (who.IsPlayer()) OnPlayerEnter(); }
//       void OnTriggerExitFunc(CVK_Character& who) override { if (who.IsPlayer()) OnPlayerExit(); }
//   };
#pragma once
#include "game/hub/shared/PopupPart.h"

class Template;

class ShopStall : public Component {
    COMPONENT(ShopStall, Component)
public:
    void OnPlayerEnter();
    void OnPlayerExit();

protected:
    virtual Ref<Template> ShopPopup() const = 0; // carries a PopupPart
    virtual void OnOpened(PopupPart& popup) {}

private:
    Ref<PopupPart> _shop;
};
