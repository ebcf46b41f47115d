// The ways to other spaces: a gate to walk through, and a sign with a window in which all of them stand.
#pragma once
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Slider.h"
#include "engine/ui/elements/Text.h"
#include "game/market/goods/FirstVisit.h"
#include "game/market/goods/MarketPopup.h"
#include "game/rocket/flight/FlyerStall.h"
#include "game/rocket/flight/ZTL_AI_Static.h"
#include "game/rocket/flight/ZTL_Space.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"

class HandHint;
class Motion;

// To the next space, for who has once been as high as its floor.
class ZTL_Space_Gate : public Component, public ZTL_ICharacterCollidable {
    COMPONENT(ZTL_Space_Gate, Component)
public:
    Ref<ZTL_Space> Space() const { return object().getAbove<ZTL_Space>(); } // in which it stands

private:
    void OnTriggerEnterFunc(ZTL_Character& character) override;
};

// Tells what comes next, and how high one has to fly for it. The last space has none.
class ZTL_Space_Gate_OpenPopup : public FlyerStall<ShopStall> {
    COMPONENT(ZTL_Space_Gate_OpenPopup, ShopStall)
    Ref<Template> ShopPopup() const override { return _popup; }
    void onCreate() override;
    void onEnable() override { ZTL_AI_Static::AreaGate = _standPoint; }
    void onDisable() override { ZTL_AI_Static::AreaGate = nullptr; }
    void ShowReached();

    Ref<SceneObject> _standPoint; // from which one looks at it
    Ref<Text> _txtHeight, _txtSpaceName;
    Ref<Image> _picture; // of the next space
    std::string _spacePattern = "{0}", _heightPattern = "Reach {0} High Score!";
    std::vector<Ref<SceneObject>> _reached, _missing; // what is seen once he has been so high, and what before
    Ref<Template> _popup;                             // carries ZTL_Space_Selection
};

// Over that sign: leads there whoever may go on to a space where he has never been. Newcomers are led by their lessons.
class WayToNewSpace : public FirstVisit {
    COMPONENT(WayToNewSpace, FirstVisit)
    bool IsDue() const override {
        return Game::Data_ZTL::IsTutorialComplete(RocketLesson::NextSpace) && Factory_ZTL_Space::IsNextNew();
    }
};

class ZTL_Space_Selection : public MarketPopup {
    COMPONENT(ZTL_Space_Selection, MarketPopup)
public:
    void Close() { CloseForGood(); }

private:
    void onCreate() override;
    void onFirstFrame() override;
    void OnClosed() override;

    Ref<SceneObject> _content;
    Ref<Template> _item;      // for each space one, in _content; carries a ZTL_Space_Selection_Item
    Ref<HandHint> _handClose; // while there is no higher space to fly from
};

class ZTL_Space_Selection_Item : public Component {
    COMPONENT(ZTL_Space_Selection_Item, Component)
public:
    Ref<ZTL_Space_Selection_Item> Init(Ref<ZTL_SpaceConfig> config); // gives itself
    void UpdateGUI();                                                // and unlocks the space if he has been so high
    void SetInteractable(bool isInteractable) { _btnGo->setInteractable(isInteractable); }
    void ButtonGo_OnClick();
    bool CanGo() const;
    Ref<ZTL_SpaceConfig> Config() const { return _config; }
    Ref<Button> ButtonGo() const { return _btnGo; }

private:
    void onCreate() override;

    Ref<Image> _thumbnail;
    Ref<Text> _txtName, _txtHeight;
    Ref<SceneObject> _goHeight; // how high one has to have been
    Ref<SceneObject> _goLocked;
    Ref<Motion> _lock;
    Ref<Slider> _flown; // his best height, on the way to this space
    Ref<Button> _btnGo;
    Ref<SceneObject> _goCommingSoon, _goHere;
    Ref<ZTL_SpaceConfig> _config;
};

// Keys 1 to 4 lead developers to the spaces that they have been in.
class ZTL_DebugSpaceSwitcher : public Component {
    COMPONENT(ZTL_DebugSpaceSwitcher, Component)
    void onFrame() override;
};
