// A bomb about to burst blinks and beeps, faster and faster, and swells.
#pragma once
#include "engine/scene/Component.h"
#include "game/core/audio/AudioConfig.h"

class Billboard;

namespace BombMode::Bomb {

class BombEffect : public Component {
    COMPONENT(BombEffect, Component)
public:
    // For a fuse that ends in so many seconds; how loud it beeps. Nothing while it runs.
    void StartEffect(float countdown, float loudness = 1);
    void StopEffect();

private:
    void onCreate() override;
    void onFrame() override;
    void Show(float brightness); // 0 dark, 1 bright
    void Rest();

    float preExplodeWindow = 0.8f;          // seconds in which it grows faster
    float glowHalfCycle = 0.12f;            // seconds from dark to bright, at first
    float targetTimeScale = 3;              // that much faster at the end
    float emissionMin = 0, emissionMax = 1; // of the flash, dark and bright
    Ref<Billboard> flash;                   // as bright as it gets when it blinks
    bool useBeep = false;
    Ref<AudioConfig> beepSound;

    vec3 scale{1};      // its own
    float loudness = 1; // of the beeps
    bool isRunning = false;
    float time = 0;  // seconds since it began to blink; below 0 it waits
    float cycle = 0; // in halves: odd ones grow dark again
};

} // namespace BombMode::Bomb
