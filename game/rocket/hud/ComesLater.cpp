/*
 * Shows a button group fully or not at all on its first frame, then fades it in once IsUseful()
 * holds; it never fades out again.
 */
#include "game/rocket/hud/ComesLater.h"

#include "engine/base/Clock.h"
#include "engine/ui/Groups.h"

DESCRIBE(ComesLater) { NEEDED(_group) }
DESCRIBE(ComesWithFlight) {}
DESCRIBE(ComesWithPet) {}

void ComesLater::onFrame() {
    constexpr float coming = 0.4f; // seconds
    // At full alpha IsUseful() is no longer asked.
    if (_group->alpha() < 1 && IsUseful()) Show(_group->alpha() + gameClock.unscaledDeltaTime / coming);
}
void ComesLater::Show(float alpha) const {
    _group->setAlpha(alpha);
    _group->setBlocksTouches(alpha > 0);
}
