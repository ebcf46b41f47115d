// Switches of which one is on, like the buttons of an old radio: all that stand below its object.
#pragma once
#include "game/bubblegum/settings/ToggleSwitch.h"

namespace Game::Pelodrin::Setting {

class ToggleSwitchGroupManager : public Component {
    COMPONENT(ToggleSwitchGroupManager, Component)
public:
    void RegisterToggleButtonToGroup(Ref<ToggleSwitch> toggle);
    void ToggleGroup(Ref<ToggleSwitch> clicked); // a switch alone does nothing

private:
    void onCreate() override;
    void onFirstFrame() override;

    Ref<ToggleSwitch> initialToggleSwitch; // on when the group begins without any; none: the first one
    bool allCanBeToggledOff = false;
    std::vector<Ref<ToggleSwitch>> _toggleSwitches;
};

} // namespace Game::Pelodrin::Setting
