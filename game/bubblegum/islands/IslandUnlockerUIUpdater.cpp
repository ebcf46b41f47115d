#include "game/bubblegum/islands/IslandUnlockerUIUpdater.h"

#include "engine/tween/TweenSteps.h"
#include "game/hub/moments/Moment.h"
#include "game/toolkit/ui/GumPopupManager.h"

namespace Game::Pelodrin::Island {

DESCRIBE(IslandUnlockerUIUpdater) {
    NEEDED(islandNameText, islandTextContainer)
    FIELDS(onShow)
    OPERATIONS(Show, Hide)
}

void IslandUnlockerUIUpdater::Show(Ref<Items::ItemSO> island) {
    if (!_isReady) return;
    if (!island) return logWarning("There is no island to greet the player on.");
    logInfo(format("Showing island unlock UI for: {}", island->ItemName()));
    islandNameText->setText(island->ItemName());
    islandTextContainer->setActive(true);
    islandTextContainer->setLocalScale(vec3(0));
    onShow();
    if (Moment::isFirst("island " + island->ID())) Moment::play("new_island");
    _growing.kill();
    _growing = tween(scaleTo(islandTextContainer, 1, 0.5f).ease(Ease::OutBack));
    _staying.stop();
    _staying = routine(Stay());
}

// Who runs on has his great moment later: its name is still there.
Task<> IslandUnlockerUIUpdater::Stay() {
    co_await seconds(5);
    co_await Moment::over();
    _growing = tween(scaleTo(islandTextContainer, 0, 0.5f).ease(Ease::InBack));
    _growing.onComplete([this] { Hide(); });
}

void IslandUnlockerUIUpdater::Hide() {
    _growing.kill();
    _staying.stop();
    islandTextContainer->setActive(false);
}

void IslandUnlockerUIUpdater::onFrame() {
    if (islandTextContainer->activeSelf() && Jorrin::JorrinFramework::UI::PopupManager::IsAnyOpen()) Hide();
}

} // namespace Game::Pelodrin::Island
