/*
 * Asks its class anew after each frame, so nobody has to tell the badge of a change.
 */
#include "game/market/rewards/RewardBadge.h"

#include "engine/ui/elements/Text.h"

DESCRIBE(RewardBadge) {
    NEEDED(_goNotify)
    FIELDS(_txtState)
    d.also("_iconNotify", "_goNotify");
    d.ignored("glow"); // the badge says it
}

void RewardBadge::onAfterFrame() {
    _goNotify->setActive(IsReady());
    if (_txtState) _txtState->setText(State());
}
