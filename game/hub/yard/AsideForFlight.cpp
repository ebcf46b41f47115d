#include "game/hub/yard/AsideForFlight.h"

#include "engine/base/Clock.h"
#include "engine/base/Maths.h"
#include "game/hub/booths/YardEye.h"

DESCRIBE(AsideForFlight) {}

void AsideForFlight::onFrame() {
    constexpr float fading = 0.1f; // seconds
    const Ref<YardEye> eye = World::running<YardEye>();
    shown = moveTowards(shown, eye && eye->Enters() ? 0 : 1, gameClock.unscaledDeltaTime / fading);
}
