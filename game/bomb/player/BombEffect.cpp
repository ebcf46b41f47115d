#include "game/bomb/player/BombEffect.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Billboard.h"
#include "game/core/audio/AudioManager.h"

namespace BombMode::Bomb {

DESCRIBE(BombEffect) {
    NEEDED(flash)
    FIELDS(preExplodeWindow, glowHalfCycle, targetTimeScale, swelling, beepSound)
}

void BombEffect::onCreate() {
    scale = object().localScale();
    Show(0);
}

void BombEffect::StartEffect(float countdown, float loudness) {
    if (std::exchange(isRunning, true)) return;
    this->loudness = loudness;
    time = std::min(0.f, preExplodeWindow - countdown);
    cycle = 0;
}

void BombEffect::StopEffect() {
    if (std::exchange(isRunning, false)) Show(0);
}

void BombEffect::Show(float brightness) {
    Color color = flash->color();
    color.a = brightness;
    flash->setColor(color);
    object().setLocalScale(scale * (1 + swelling * brightness));
}

void BombEffect::onFrame() {
    if (!isRunning) return;
    time += gameClock.deltaTime;
    if (time < 0) return;
    const float before = cycle;
    cycle += gameClock.deltaTime / glowHalfCycle * lerp(1, targetTimeScale, clamp01(time / preExplodeWindow));
    if (std::floor(cycle) > std::floor(before) && loudness > 0)
        if (auto beep = AudioManager::Play(beepSound, object().position(), false))
            beep->audioSource()->volume *= loudness;
    Show(1 - std::abs(std::fmod(cycle, 2.f) - 1));
}

} // namespace BombMode::Bomb
