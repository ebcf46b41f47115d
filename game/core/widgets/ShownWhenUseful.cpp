/*
 * Moves the alpha of the group towards 1 or 0 in unscaled time, while touches are switched at
 * once. A part of 1 skips the fade.
 */
#include "game/core/widgets/ShownWhenUseful.h"

#include "engine/base/Clock.h"
#include "engine/ui/Groups.h"

DESCRIBE(ShownWhenUseful) { NEEDED(_group) }

void ShownWhenUseful::onFrame() {
    constexpr float fading = 0.3f; // seconds
    FadeBy(gameClock.unscaledDeltaTime / fading);
}

void ShownWhenUseful::FadeBy(float part) {
    const bool isUseful = IsUseful();
    _group->setAlpha(moveTowards(_group->alpha(), isUseful, part));
    _group->setBlocksTouches(isUseful);
}
