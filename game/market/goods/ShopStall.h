// A place in the world whose popup is open for as long as the player stands there. It never opens over another one.
//
//   class Stand_Bomb_Shop : public TouchedStall<ShopStall, CVK_Character> {
//       COMPONENT(Stand_Bomb_Shop, ShopStall)
//       Ref<Template> ShopPopup() const override { return Asset::only<BombFactory>().ShopPopup(); }
//   };
#pragma once
#include "engine/task/Task.h"
#include "engine/tween/Tween.h"
#include "game/hub/shared/PopupPart.h"
#include "game/hub/walking/Touching.h"

class Template;

class ShopStall : public Component {
    COMPONENT(ShopStall, Component)
public:
    void OnPlayerEnter();
    void OnPlayerExit();
    // Who follows arrows to somewhere else may only brush a place. He means it when he stops, or is still there a
    // moment later. Whoever has only closed another window means it when he takes a step.
    static Task<> Arrival(Ref<SceneObject> player, Ref<SceneObject> place);

protected:
    virtual Ref<Template> ShopPopup() const { return nullptr; } // carries a PopupPart; who has none opens it himself
    virtual Ref<PopupPart> OpenShop();
    virtual bool IsOffered() const { return true; } // otherwise nobody is asked
    virtual void OnOpened(PopupPart& popup) {}
    virtual Ref<SceneObject> Shown() const { return nullptr; } // to who stands there: it never turns to glass

private:
    Task<> Open(int visit);
    void KeepWhole(bool isShown) const;
    void LookFromFront(); // behind the window: what he buys is celebrated there, and he goes on from there
    Ref<PopupPart> _shop;
    Tween _look;
    int _visit = 0; // counts each coming and going: who waits for an earlier one waits in vain
};

// Hears by itself who touches it.
template<class Stall, class Character> class TouchedStall : public Stall, public Touchable<Character> {
protected:
    void OnTriggerEnterFunc(Character& character) override {
        if (character.IsPlayer()) this->OnPlayerEnter();
    }
    void OnTriggerExitFunc(Character& character) override {
        if (character.IsPlayer()) this->OnPlayerExit();
    }
};
