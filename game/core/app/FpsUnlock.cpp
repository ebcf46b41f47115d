/*
 * Hands both settings to the screen at the first frame, and again whenever UpdateSettings is
 * called.
 */
#include "game/core/app/FpsUnlock.h"

#include "engine/render/gpu/Screen.h"

DESCRIBE(FpsUnlock) {
    FIELDS(TargetFPS, VSyncCount)
    OPERATIONS(UpdateSettings)
}

void FpsUnlock::UpdateSettings() { Screen::setPace(VSyncCount, TargetFPS); }
