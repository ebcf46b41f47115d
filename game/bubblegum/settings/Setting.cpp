/*
 * Ties the three switches of the minigame to the sound and vibration settings of the whole game. A
 * switch stands on only if its own preference and the shared setting both are; switching it on
 * lifts the shared one, and switching it off leaves that alone.
 */
#include "game/bubblegum/settings/Setting.h"

#include "engine/storage/Preferences.h"
#include "game/bubblegum/settings/VibrationWrapper.h"
#include "game/hub/scenes/SceneLoaderPlus.h"
#include "game/hub/settings/DataSettings.h"
#include "game/hub/shared/GameConstants.h"

namespace Game::Pelodrin::Setting {

DESCRIBE(Setting) {
    NEEDED(musicToggle, soundToggle, vibrationToggle)
    OPERATIONS(UpdateUI, ReturnHome)
}

static bool isHeard(float volume) { return volume > 0.01f; }

// What is switched off in the yard is off here, too; whoever switches it on here wants it everywhere.
void Setting::onCreate() {
    musicToggle->onValueChanged.add(this, [](bool on) {
        // Only a silent volume is raised, so one of 0.4 keeps its level.
        if (on && !isHeard(DataSettings::musicVolume().value())) DataSettings::musicVolume().setValue(1);
    });
    soundToggle->onValueChanged.add(this, [](bool on) {
        if (on && !isHeard(DataSettings::soundVolume().value())) DataSettings::soundVolume().setValue(1);
    });
    vibrationToggle->onValueChanged.add(this, [](bool on) {
        if (on) DataSettings::vibration().setValue(true);
    });
}

void Setting::UpdateUI() {
    auto shows = [](const char* preference, const CValue<float>& everywhere) {
        // A preference that was never stored counts as 1, so the shared volume alone decides then.
        return isHeard(preferences().getFloat(preference, 1)) && isHeard(everywhere.value());
    };
    // This still raises onValueChanged if the state differs. The handlers of onCreate then change
    // nothing, since a switch is set on here only when the shared setting is on already.
    musicToggle->SetStateWithoutAnimation(shows(MUSIC_VOLUME_PREF, DataSettings::musicVolume()));
    soundToggle->SetStateWithoutAnimation(shows(SFX_VOLUME_PREF, DataSettings::soundVolume()));
    vibrationToggle->SetStateWithoutAnimation(VibrationWrapper::IsEnabled() && DataSettings::vibration().value());
}

void Setting::ReturnHome() { SceneLoaderPlus::Load(GameConstants::SceneHome); }

} // namespace Game::Pelodrin::Setting
