// The switch for automatic throws, and the way back to the surface once there is one.
#pragma once
#include "game/bomb/player/AutoBombController.h"
#include "game/dig/player/dig/DepthTracker.h"
#include "game/dig/player/hud/DiggerUIManager.h"

namespace BombMode::Character::UI {

class BombUIManager : public DiggerMode::Character::UI::DiggerUIManager {
    COMPONENT(BombUIManager, DiggerUIManager)
public:
    BombUIManager() { depthVisibilityThreshold = 5, showForAutoDig = false; }

    // Given, and not called by the game yet
    void ForceHideUI(const std::string& reason); // at once
    void SetDepthThreshold(float metres) { SetDepthSettings(metres, depthFormat, alwaysShowUI); }
    bool HasValidAutoBombController() const { return HasValidAutoDigController(); }
    Ref<UI::AutoBombButton> AutoBombButton() const { return object().getBelow<UI::AutoBombButton>(true); }
    Ref<DiggerMode::Character::Movement::IDepthTracker> DepthTracker() const { return depthTracker; }
    Ref<Management::AutoBombController> AutoBombController() const;
};

} // namespace BombMode::Character::UI
