#include "game/bubblegum/islands/IslandUnlockerUIUpdater.h"

#include "engine/tween/TweenSteps.h"

namespace Game::Pelodrin::Island {

DESCRIBE(IslandUnlockerUIUpdater) {
    NEEDED(islandNameText, islandTextContainer)
    OPERATIONS(Show)
}

void IslandUnlockerUIUpdater::Hide() {
    _sequence.kill();
    islandTextContainer->setActive(false);
}

void IslandUnlockerUIUpdater::Show(Ref<Items::ItemSO> island) {
    Hide();
    if (!island) return logWarning("There is no island to greet the player on.");
    islandNameText->setText(island->ItemName());
    islandTextContainer->setActive(true);
    islandTextContainer->setLocalScale(vec3(0));
    _sequence = sequence()
                    .append(scaleTo(islandTextContainer, 1, 0.5f).ease(Ease::OutBack))
                    .insert(5, scaleTo(islandTextContainer, 0, 0.5f).ease(Ease::InBack))
                    .call([self = Ref<IslandUnlockerUIUpdater>(this)] { self->Hide(); });
}

} // namespace Game::Pelodrin::Island
