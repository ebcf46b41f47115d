/*
 * Adapts the diggers' display to bombs: it names the settings for throwers, finds the automatic
 * thrower behind the digger's reference, and can hide everything without a fade.
 */
#include "game/bomb/player/BombUIManager.h"

#include "engine/base/Log.h"

namespace BombMode::Character::UI {

DESCRIBE(BombUIManager) {
    OPERATIONS(ForceHideUI, SetDepthThreshold)
    d.also("depthThresholdForUI", "depthVisibilityThreshold");
    d.also("autoBombController", "autoDigController");
    // They answer by themselves.
    d.ignored("autoBombButton", "depthDisplayUI", "depthMarkerUI", "progressBar", "flyButton", "playerMovement");
}

Ref<Management::AutoBombController> BombUIManager::AutoBombController() const {
    return refCast<Management::AutoBombController>(autoDigController);
}

void BombUIManager::ForceHideUI(const std::string& reason) {
    // Already hidden means nothing to do, and no second log entry.
    if (!std::exchange(isUIVisible, false)) return;
    logDebug("[BombUIManager] Force hiding UI - Reason: " + reason);
    // A tween still under way could otherwise go on changing the container after it is switched
    // off.
    currentTween.kill();
    uiContainer->object().setActive(false);
}

} // namespace BombMode::Character::UI
