// Buttons that switch a setting on and off.
#pragma once
#include "game/core/ui/UIButtons.h"

// One class for all three settings: _type decides which one is read and written, and the state
// itself stays in DataSettings.
class SettingsToggle : public UIButtonBase {
    COMPONENT(SettingsToggle, UIButtonBase)
public:
    NESTED_ENUM(Type, Music, Sound, Vibration)

private:
    void onCreate() override;
    void Button_OnClick() override;
    bool IsOn() const;
    void UpdateObjects();

    // One of them is active at a time, after UpdateObjects() has run.
    Ref<SceneObject> _objOn, _objOff;
    Type _type = Type::Music;
};

// Another kind of switch, with a class for each setting.
class SettingButton : public UIButtonBase {
    COMPONENT(SettingButton, UIButtonBase)
protected:
    // To be overridden together with setIsOn(). With only one of them replaced, a press would read
    // one place and write another, and the button would stick.
    virtual bool isOn() const { return _isOn; }
    virtual void setIsOn(bool isOn) { _isOn = isOn; }

private:
    // Shows the state before any press.
    void onFirstFrame() override { UpdateObjects(); }
    void Button_OnClick() override;
    void UpdateObjects();

    Ref<SceneObject> _goEnable, _goDisable;
    // Only the state of a button without overrides; the three subclasses below keep theirs in
    // DataSettings.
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
