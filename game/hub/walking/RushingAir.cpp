/*
 * Turns height and vertical speed into the volume and pitch of one sound. Each frame a wished
 * volume is worked out and the kept one moves towards it; that starts, tunes or stops the sound.
 */
#include "game/hub/walking/RushingAir.h"

#include "engine/base/Clock.h"
#include "game/core/audio/AudioConfig.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/audio/AudioScript.h"

DESCRIBE(RushingAir) { FIELDS(_sound, _fastest, _heightVolume, _fastestPitch) }

// Otherwise the first frame would count the whole height as a sudden climb.
void RushingAir::onEnable() { lastHeight = object().position().y; }

void RushingAir::Stop() {
    if (playing) playing->Stop();
    playing = nullptr;
    volume = 0;
}

void RushingAir::onFrame() {
    constexpr float highest = 400;  // metres, from where on height adds nothing more
    constexpr float fading = 0.25f; // seconds
    const float dt = gameClock.deltaTime;
    if (dt <= 0 || !_sound) return;
    const float height = object().position().y, speed = std::abs(height - std::exchange(lastHeight, height)) / dt;
    // With the default fields, 30 metres a second at 100 metres give 0.5 * 0.65 + 0.25 * 0.35,
    // about 0.41.
    const float wish = lerp(clamp01(speed / _fastest), clamp01(height / highest), _heightVolume);
    volume += (wish - volume) * clamp01(dt / fading);
    // Both must be low, or a sound that is just fading in would be stopped.
    if (IsStill() || (volume < 0.01f && wish < 0.01f)) return Stop();
    if (!playing) playing = AudioManager::Play(_sound, true);
    if (!playing) return;
    playing->audioSource()->volume = volume * _sound->volumeScale() * AudioManager::volumeSound.value();
    playing->audioSource()->pitch = lerp(1, _fastestPitch, volume);
}
