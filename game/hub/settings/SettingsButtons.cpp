/*
 * Two kinds of switches for the saved settings: a press reads the current state, writes the
 * opposite and shows the object that fits. SettingsToggle chooses its setting by _type, while
 * SettingButton leaves reading and writing to its subclasses. They share the helpers for volumes,
 * which know only on and off.
 */
#include "game/hub/settings/SettingsButtons.h"

#include "game/hub/settings/DataSettings.h"

using Game::DataSettings;

DESCRIBE(SettingsToggle) {
    NEEDED(_objOn, _objOff)
    FIELDS(_type)
}
DESCRIBE(SettingButton) { NEEDED(_goEnable, _goDisable) }
DESCRIBE(SettingMusicButton) {}
DESCRIBE(SettingSoundButton) {}
DESCRIBE(SettingVibrationButton) {}

static void show(Ref<SceneObject> on, Ref<SceneObject> off, bool isOn) {
    on->setActive(isOn);
    off->setActive(!isOn);
}
static bool isOn(const CValue<float>& volume) { return volume.value() > 0; }
// A volume in between isn't remembered: 0.4 counts as on, the first press makes it 0 and the next
// one 1.
static void set(CValue<float>& volume, bool isOn) { volume.setValue(isOn ? 1 : 0); }

void SettingsToggle::onCreate() {
    UIButtonBase::onCreate();
    // Shows the saved state from the start, not only after a press.
    UpdateObjects();
}
bool SettingsToggle::IsOn() const {
    if (_type == Type::Vibration) return DataSettings::vibration().value();
    return ::isOn(_type == Type::Music ? DataSettings::musicVolume() : DataSettings::soundVolume());
}
void SettingsToggle::Button_OnClick() {
    bool on = !IsOn();
    if (_type == Type::Vibration)
        DataSettings::vibration().setValue(on);
    else
        set(_type == Type::Music ? DataSettings::musicVolume() : DataSettings::soundVolume(), on);
    // Reads the setting back instead of taking the value of `on`, so the objects show what is
    // stored.
    UpdateObjects();
}
void SettingsToggle::UpdateObjects() { show(_objOn, _objOff, IsOn()); }

void SettingButton::Button_OnClick() {
    setIsOn(!isOn());
    UpdateObjects();
}
void SettingButton::UpdateObjects() { show(_goEnable, _goDisable, isOn()); }

// The leading colons are needed: inside the class, the method isOn() hides the free function.
bool SettingMusicButton::isOn() const { return ::isOn(DataSettings::musicVolume()); }
void SettingMusicButton::setIsOn(bool isOn) { set(DataSettings::musicVolume(), isOn); }
bool SettingSoundButton::isOn() const { return ::isOn(DataSettings::soundVolume()); }
void SettingSoundButton::setIsOn(bool isOn) { set(DataSettings::soundVolume(), isOn); }
bool SettingVibrationButton::isOn() const { return DataSettings::vibration().value(); }
void SettingVibrationButton::setIsOn(bool isOn) { DataSettings::vibration().setValue(isOn); }
