/*
 * Sets the marks and the player's icon along the bar by their heights each frame, so marks that
 * move are followed.
 */
#include "game/bubblegum/course/GumHeightTracker.h"

#include "engine/base/Format.h"
#include "engine/ui/Rect.h"
#include "engine/ui/elements/Text.h"

namespace Game::Pelodrin::HeightTracker {

DESCRIBE(HeightTracker) {
    NEEDED(background, playerIcon, heightIndicators, heightIndicatorTransforms, playerTransform)
    FIELDS(playerHeight, upright)
}

void HeightTracker::onFrame() {
    const size_t count = std::min(heightIndicators.size(), heightIndicatorTransforms.size());
    for (size_t i = 0; i < count; i++) Place(*heightIndicators[i], *heightIndicatorTransforms[i]);
    Place(*playerIcon, *playerTransform);
    if (playerHeight) playerHeight->setText(format("{}m", std::max(0, roundToInt(playerTransform->position().y))));
}

void HeightTracker::Place(Rect& icon, const SceneObject& who) const {
    const float lowest = heightIndicatorTransforms.front()->position().y;
    // With marks from 0 to 200 metres, 50 gives 0.25, which is 100 on a bar 400 long. The list
    // must hold a mark, since its first and last are read for the player too.
    const float part = inverseLerp(lowest, heightIndicatorTransforms.back()->position().y, who.position().y);
    const vec2 size = background->size();
    upright ? icon.setAnchoredY(part * size.y) : icon.setAnchoredX(part * size.x);
}

} // namespace Game::Pelodrin::HeightTracker
