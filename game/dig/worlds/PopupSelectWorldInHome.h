// Lets the player choose a world to dig or to blast in, and unlock new ones with cups or a video.
#pragma once
#include "engine/ui/elements/Text.h"
#include "game/core/popups/Popup.h"
#include "game/dig/worlds/DigMode_World_Config.h"
#include "game/market/worlds/HomeWorldPicker.h"

class Button;
class Image;
class UIPopupConfirm;

namespace GameModule {

class PopupSelectWorldInHome : public HomeWorldPicker {
    COMPONENT(PopupSelectWorldInHome, HomeWorldPicker)
    void onCreate() override;
    std::vector<Ref<WorldConfig>> Worlds() const override; // nobody pays for those that are still to come
    void OnCloseButtonClicked() { Popup()->Close(); }

    Ref<Button> buttonClose;
};

class WorldInHomeItem : public Component, public IHomeWorldCard {
    COMPONENT(WorldInHomeItem, Component)
public:
    void Init(Ref<WorldConfig> config) override { world_Config = refCast<DigMode_World_Config>(config); }
    bool isUnlocked() const { return world_Config->IsUnlocked(); }
    void InitGUI();
    void UpdateGUI();
    void OnClickSelectWorld();
    void OnButtonUnlockClicked();
    void ShowPopupAds();
    static void UnlockConfirm(Ref<UIPopupConfirm> confirm, std::function<void()> unlock);
    void UnlockWorld();

private:
    void onFirstFrame() override;

    Ref<DigMode_World_Config> world_Config;
    Ref<Button> buttonWorld, buttonUnlock;
    Ref<Text> textNameWorld, textCupUnlock;
    Ref<Image> imageThumbnail;
    Ref<SceneObject> lockObject; // seen while the world is locked
};

} // namespace GameModule
