// The settings of the gum minigame: its own music, sound and vibration, and the way home.
#pragma once
#include "game/bubblegum/settings/ToggleSwitch.h"

namespace Game::Pelodrin::Setting {

class Setting : public Component {
    COMPONENT(Setting, Component)
public:
    void UpdateUI(); // shows what is set
    void ReturnHome();

private:
    static constexpr const char* MUSIC_VOLUME_PREF = "MusicVolume";
    static constexpr const char* SFX_VOLUME_PREF = "SFXVolume";

    void onCreate() override;

    Ref<ToggleSwitch> musicToggle, soundToggle, vibrationToggle;
};

} // namespace Game::Pelodrin::Setting
