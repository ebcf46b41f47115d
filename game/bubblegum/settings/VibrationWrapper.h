// Knocks in the hand, with a switch of this minigame's own. The one of the yard counts as well.
#pragma once
#include "engine/scene/Component.h"

namespace Game::Pelodrin::Setting {

class VibrationWrapper : public Component {
    COMPONENT(VibrationWrapper, Component)
public:
    static bool IsEnabled();
    void SetVibrationEnabled(bool isEnabled); // kept for the next visit
    void VibrateLight();

    // Given, and not called by the game yet
    void VibrateHeavy();
};

} // namespace Game::Pelodrin::Setting
