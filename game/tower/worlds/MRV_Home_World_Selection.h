// In the yard: the choice of a tower.
#pragma once
#include "engine/ui/elements/Text.h"
#include "game/core/ui/UIButtons.h"
#include "game/market/worlds/HomeWorldPicker.h"
#include "game/tower/worlds/MRV_World_Config.h"

class Image;

class MRV_Home_World_Selection : public HomeWorldPicker {
    COMPONENT(MRV_Home_World_Selection, HomeWorldPicker)
    std::vector<Ref<WorldConfig>> Worlds() const override {
        return {Factory_MRV_World::Configs().begin(), Factory_MRV_World::Configs().end()};
    }
};

// The card of a tower is the button that leads there.
class MRV_Home_World_Selection_Item : public UIButtonBase, public IHomeWorldCard {
    COMPONENT(MRV_Home_World_Selection_Item, UIButtonBase)
    void Init(Ref<WorldConfig> config) override;
    void onCreate() override;
    void Button_OnClick() override;
    void Refuse(); // whoever taps a locked one
    void UpdateGUI();
    void WatchToUnlock();

    Ref<Image> _imgThumbnail;
    Ref<Text> _txtName, _txtCup;
    Ref<Button> _btnUnlock; // for a video
    Ref<SceneObject> _goLocked, _goCommingSoon;
    Ref<WorldConfig> _config;
};
