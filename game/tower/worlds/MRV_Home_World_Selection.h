// In the yard: the choice of a tower.
#pragma once
#include "engine/ui/elements/Text.h"
#include "game/hub/selection/MinigameSelection.h"
#include "game/tower/worlds/MRV_World_Config.h"

class Image;

class MRV_Home_World_Selection : public PopupPart, public IHomeWorldPicker {
    COMPONENT(MRV_Home_World_Selection, PopupPart)
    void onCreate() override;
    void onFirstFrame() override;

    Ref<ScrollView> _scrollRect;
    Ref<Template> _selectionItem; // for each tower one
};

// The card of a tower is the button that leads there.
class MRV_Home_World_Selection_Item : public UIButtonBase {
    COMPONENT(MRV_Home_World_Selection_Item, UIButtonBase)
public:
    void Init(Ref<MRV_World_Config> config);

private:
    void onCreate() override;
    void Button_OnClick() override;
    void UpdateGUI();
    void WatchToUnlock();

    Ref<Image> _imgThumbnail;
    Ref<Text> _txtName, _txtCup;
    Ref<Button> _btnUnlock; // for a video
    Ref<SceneObject> _goLocked, _goCommingSoon;
    Ref<MRV_World_Config> _config;
};
