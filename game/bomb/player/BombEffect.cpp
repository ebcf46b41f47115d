/*
 * Turns a fuse's countdown into blinking, swelling and beeping. StartEffect sets a clock that runs
 * up from below zero, onFrame drives the cycle once it reaches zero, and Show and Rest write the
 * result to flash and scale.
 */
#include "game/bomb/player/BombEffect.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Billboard.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/audio/AudioScript.h"

namespace BombMode::Bomb {

DESCRIBE(BombEffect) {
    NEEDED(flash)
    FIELDS(preExplodeWindow, glowHalfCycle, targetTimeScale, emissionMin, emissionMax, useBeep, beepSound)
    OPERATIONS(StopEffect)
    d.ignored("targetRenderer"); // all of the bomb glows
}

void BombEffect::onCreate() {
    // Must be read before anything swells, since Rest and Show both build on it.
    scale = object().localScale();
    Rest();
}

void BombEffect::StartEffect(float countdown, float loudness) {
    if (std::exchange(isRunning, true)) return;
    this->loudness = loudness;
    // With a window of 0.8, a countdown of 3 gives -2.2, so it waits 2.2 seconds; one of 0.5 gives
    // 0 and blinks at once.
    time = std::min(0.f, preExplodeWindow - countdown);
    cycle = 0;
}

void BombEffect::StopEffect() {
    if (std::exchange(isRunning, false)) Rest();
}

void BombEffect::Rest() {
    Color color = flash->color();
    color.a = 0;
    flash->setColor(color);
    object().setLocalScale(scale);
}

void BombEffect::Show(float brightness) {
    constexpr float swelling = 0.12f;
    Color color = flash->color();
    color.a = lerp(emissionMin, emissionMax, brightness);
    flash->setColor(color);
    object().setLocalScale(scale * (1 + swelling * brightness));
}

void BombEffect::onFrame() {
    if (!isRunning) return;
    time += gameClock.deltaTime;
    if (time < 0) return;
    const float before = cycle;
    cycle += gameClock.deltaTime / glowHalfCycle * lerp(1, targetTimeScale, clamp01(time / preExplodeWindow));
    // Each whole number passed is a turning point, so it beeps both at the brightest and at the
    // darkest.
    if (std::floor(cycle) > std::floor(before) && useBeep && loudness > 0)
        if (auto beep = AudioManager::Play(beepSound, object().position(), false))
            beep->audioSource()->volume *= loudness;
    // A triangle wave: cycle 0.5 gives 0.5, 1 gives 1, 1.5 gives 0.5 and 2 gives 0 again.
    Show(1 - std::abs(std::fmod(cycle, 2.f) - 1));
}

} // namespace BombMode::Bomb
