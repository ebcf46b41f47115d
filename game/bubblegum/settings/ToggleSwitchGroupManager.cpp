/*
 * Takes over the taps of the switches below its object, so that one going on puts the others off.
 * A tap on a member comes back to ToggleGroup, which sets all of them. If none is on at the first
 * frame, one is switched on, unless all may be off.
 */
#include "game/bubblegum/settings/ToggleSwitchGroupManager.h"

namespace Game::Pelodrin::Setting {

DESCRIBE(ToggleSwitchGroupManager) { FIELDS(initialToggleSwitch, allCanBeToggledOff) }

void ToggleSwitchGroupManager::onCreate() {
    for (const Ref<ToggleSwitch>& toggle : object().getAllBelow<ToggleSwitch>(true))
        RegisterToggleButtonToGroup(toggle);
}

void ToggleSwitchGroupManager::onFirstFrame() {
    if (allCanBeToggledOff || _toggleSwitches.empty()) return;
    if (std::ranges::any_of(_toggleSwitches, &ToggleSwitch::IsOn)) return;
    (initialToggleSwitch ? initialToggleSwitch : _toggleSwitches.front())->ToggleByGroupManager(true);
}

void ToggleSwitchGroupManager::RegisterToggleButtonToGroup(Ref<ToggleSwitch> toggle) {
    // A switch registered by hand may also be found below the object; it is listed once.
    if (std::ranges::find(_toggleSwitches, toggle) != _toggleSwitches.end()) return;
    _toggleSwitches.push_back(toggle);
    toggle->SetupForManager(Ref<ToggleSwitchGroupManager>(this));
}

void ToggleSwitchGroupManager::ToggleGroup(Ref<ToggleSwitch> clicked) {
    if (_toggleSwitches.size() < 2) return;
    // A tap on the switch that is on clears the group only where that is allowed. Elsewhere it
    // stays on, as it is still the clicked one.
    const bool allOff = allCanBeToggledOff && clicked->IsOn();
    for (const Ref<ToggleSwitch>& toggle : _toggleSwitches)
        if (toggle) toggle->ToggleByGroupManager(!allOff && toggle == clicked);
}

} // namespace Game::Pelodrin::Setting
