// The settings popup. The game is paused while it is open.
#pragma once
#include "engine/ui/Button.h"
#include "game/core/popups/Popup.h"
#include "game/core/ui/UIButtons.h"
#include "game/core/views/View.h"

class Settings : public Component {
    COMPONENT(Settings, Component)
    void onCreate() override;
    void onDestroy() override;
    void ShowInterstitial();
    void ButtonHome_OnClick();
    void Return();

    Ref<SceneObject> _goHome, _goMinigame; // what shows in the yard, and what in a minigame
    Ref<Button> _btnHome;
    Ref<UI::View> _view; // it is one of these two
    Ref<Popup> _popup;
    bool _isPausing = false;
};

class SettingsToggle : public UIButtonBase {
    COMPONENT(SettingsToggle, UIButtonBase)
public:
    NESTED_ENUM(Type, Music, Sound, Vibration)

private:
    void onCreate() override;
    void Button_OnClick() override;
    bool IsOn() const;
    void UpdateObjects();

    Ref<SceneObject> _objOn, _objOff;
    Type _type = Type::Music;
};

// Another kind of switch: each setting has a class of its own.
class SettingButton : public UIButtonBase {
    COMPONENT(SettingButton, UIButtonBase)
protected:
    virtual bool isOn() const { return _isOn; }
    virtual void setIsOn(bool isOn) { _isOn = isOn; }

private:
    void onFirstFrame() override { UpdateObjects(); }
    void Button_OnClick() override;
    void UpdateObjects();

    Ref<SceneObject> _goEnable, _goDisable;
    bool _isOn = false;
};
class SettingMusicButton : public SettingButton {
    COMPONENT(SettingMusicButton, SettingButton)
    bool isOn() const override;
    void setIsOn(bool isOn) override;
};
class SettingSoundButton : public SettingButton {
    COMPONENT(SettingSoundButton, SettingButton)
    bool isOn() const override;
    void setIsOn(bool isOn) override;
};
class SettingVibrationButton : public SettingButton {
    COMPONENT(SettingVibrationButton, SettingButton)
    bool isOn() const override;
    void setIsOn(bool isOn) override;
};
