// Lets the player choose a world to dig or to blast in, and unlock new ones with cups or a video.
#pragma once
#include "engine/ui/elements/Text.h"
#include "game/core/popups/Popup.h"
#include "game/dig/worlds/DigMode_World_Config.h"
#include "game/hub/selection/MinigameSelection.h"

class Image;

namespace GameModule {

class PopupSelectWorldInHome : public PopupPart, public IHomeWorldPicker {
    COMPONENT(PopupSelectWorldInHome, PopupPart)
    void onCreate() override;
    void OnCloseButtonClicked() { Popup()->Close(); }

    Ref<Button> buttonClose;
};

class WorldInHomeItem : public Component {
    COMPONENT(WorldInHomeItem, Component)
    void onFirstFrame() override;
    bool isUnlocked() const { return world_Config->IsUnlocked(); }
    void InitGUI();
    void UpdateGUI();
    void OnClickSelectWorld();
    void OnButtonUnlockClicked();
    void ShowPopupAds();
    void UnlockWorld();

    Ref<DigMode_World_Config> world_Config;
    Ref<Button> buttonWorld, buttonUnlock;
    Ref<Text> textNameWorld, textCupUnlock;
    Ref<Image> imageThumbnail;
    Ref<SceneObject> lockObject; // seen while the world is locked
};

} // namespace GameModule
