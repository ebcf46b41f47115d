#include "game/bubblegum/islands/IslandUnlockerUIUpdater.h"

#include "engine/tween/TweenSteps.h"
#include "game/hub/moments/Moment.h"
#include "game/toolkit/ui/PopupManager.h"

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
    _sequence.kill();
    _sequence = sequence()
                    .append(scaleTo(islandTextContainer, 1, 0.5f).ease(Ease::OutBack))
                    .insert(5, scaleTo(islandTextContainer, 0, 0.5f).ease(Ease::InBack))
                    .call([banner = islandTextContainer] { banner->setActive(false); });
}

void IslandUnlockerUIUpdater::Hide() {
    _sequence.kill();
    islandTextContainer->setActive(false);
}

void IslandUnlockerUIUpdater::onFrame() {
    if (islandTextContainer->activeSelf() && Jorrin::JorrinFramework::UI::PopupManager::IsAnyOpen()) Hide();
}

} // namespace Game::Pelodrin::Island
