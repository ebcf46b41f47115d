/*
 * Keeps the minigame's vibration switch in the preferences and passes knocks on only while it is
 * on. It is read at each knock, so a change counts from the next one.
 */
#include "game/bubblegum/settings/VibrationWrapper.h"

#include "engine/storage/Preferences.h"
#include "game/hub/settings/VibrationManager.h"

namespace Game::Pelodrin::Setting {

DESCRIBE(VibrationWrapper) { OPERATIONS(SetVibrationEnabled, VibrateLight, VibrateHeavy) }

static constexpr const char* preference = "Vibration";

// Vibration is on until someone switches it off, as a missing entry reads as 1.
bool VibrationWrapper::IsEnabled() { return preferences().getInt(preference, 1) == 1; }

void VibrationWrapper::SetVibrationEnabled(bool isEnabled) { preferences().setInt(preference, isEnabled); }

void VibrationWrapper::VibrateLight() {
    if (IsEnabled()) VibrationManager::LightImpact();
}
void VibrationWrapper::VibrateHeavy() {
    if (IsEnabled()) VibrationManager::HeavyImpact();
}

} // namespace Game::Pelodrin::Setting
