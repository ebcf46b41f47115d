// The ways to other spaces: a gate to walk through, and a sign with a window in which all of them stand.
#pragma once
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Text.h"
#include "game/market/goods/MarketPopup.h"
#include "game/market/goods/ShopStall.h"
#include "game/rocket/flight/ZTL_Character.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"

// To the next space, for who has once been as high as its floor.
class ZTL_Space_Gate : public Component, public ZTL_ICharacterCollidable {
    COMPONENT(ZTL_Space_Gate, Component)
    void OnTriggerEnterFunc(ZTL_Character& character) override;
};

// Tells what comes next, and how high one has to fly for it. The last space has none.
class ZTL_Space_Gate_OpenPopup : public ShopStall, public ZTL_ICharacterCollidable {
    COMPONENT(ZTL_Space_Gate_OpenPopup, ShopStall)
    Ref<Template> ShopPopup() const override { return _popup; }
    void onCreate() override;
    void OnTriggerEnterFunc(ZTL_Character& character) override;
    void OnTriggerExitFunc(ZTL_Character& character) override;

    Ref<Text> _txtHeight, _txtSpaceName;
    std::string _heightPattern = "Reach {0} High Score!";
    Ref<Template> _popup; // carries ZTL_Space_Selection
};

class ZTL_Space_Selection : public MarketPopup {
    COMPONENT(ZTL_Space_Selection, MarketPopup)
    void onFirstFrame() override;
    void OnClosed() override;

    Ref<SceneObject> _content;
    Ref<Template> _item; // for each space one, in _content; carries a ZTL_Space_Selection_Item
};

class ZTL_Space_Selection_Item : public Component {
    COMPONENT(ZTL_Space_Selection_Item, Component)
public:
    void Init(Ref<ZTL_SpaceConfig> config);
    Ref<ZTL_SpaceConfig> Config() const { return _config; }
    Ref<Button> ButtonGo() const { return _btnGo; }

private:
    void onCreate() override;
    void ButtonGo_OnClick();

    Ref<Image> _thumbnail;
    Ref<Text> _txtName, _txtHeight;
    Ref<SceneObject> _goHeight; // how high one has to have been
    Ref<Button> _btnGo;
    Ref<SceneObject> _goCommingSoon;
    Ref<ZTL_SpaceConfig> _config;
};
