/*
 * Moves the factor that apply() puts on the alpha, in unscaled time, so slow motion doesn't
 * stretch the fade.
 */
#include "game/core/widgets/StandsAside.h"

#include "engine/base/Clock.h"
#include "engine/base/Maths.h"

DESCRIBE(StandsAside) {}

void StandsAside::onFrame() {
    constexpr float fading = 0.15f; // seconds
    shown = moveTowards(shown, IsAside() ? 0 : 1, gameClock.unscaledDeltaTime / fading);
}
