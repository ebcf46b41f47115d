/*
 * Asks the derived class in each frame for pace and fall speed, and turns both into sound. Walk
 * plays a single step whenever Footsteps says that one is due. Fall holds on to one looping wind
 * player while the fall speed is above zero, and gives it back when the fall ends.
 */
#include "game/core/audio/BodySounds.h"

#include "engine/base/Clock.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/audio/AudioScript.h"
#include "game/core/audio/Bystander.h"

DESCRIBE(BodySounds) {
    FIELDS(defaultFootstepSounds, footstepVolume, minFootstepInterval, maxFootstepInterval, windFallSound,
           windStartVelocity, windVolumeMultiplier, windFadeTime, landSound)
    OPERATIONS(SetFootstepVolume, SetWindVolume, StopWindSound)
}

void BodySounds::SetFootstepInterval(float shortest, float longest) {
    // The two stay at least 0.1 apart: 0.5 and 0.2 become 0.5 and 0.6.
    minFootstepInterval = std::max(0.1f, shortest);
    maxFootstepInterval = std::max(minFootstepInterval + 0.1f, longest);
}

Ref<AudioScript> BodySounds::Play(Ref<AudioConfig> sound, float volume, bool loop) const {
    volume *= Bystander::LoudnessOf(object());
    Ref<AudioScript> playing = volume > 0 ? AudioManager::Play(sound, object().position(), loop) : nullptr;
    if (playing) playing->audioSource()->volume *= volume;
    return playing;
}

void BodySounds::Fill(std::initializer_list<std::pair<Ref<AudioConfig>&, Ref<AudioConfig>>> sounds) {
    for (const auto& [own, common] : sounds)
        if (!own) own = common;
}

void BodySounds::onFrame() {
    Walk();
    Fall();
}

void BodySounds::Walk() {
    if (footsteps.due(Pace(), minFootstepInterval, maxFootstepInterval)) Play(NextStep(), footstepVolume);
}

void BodySounds::Fall() {
    constexpr float gale = 20; // metres a second above the start
    const float speed = FallSpeed();
    if (speed <= 0) return StopWindSound();
    // Somebody who isn't heard gets no player, so it is asked for again in the next frame.
    if (!currentWindSound) currentWindSound = Play(windFallSound, 1, true);
    if (!currentWindSound) return;
    // With the start at -8, a speed of 18 gives (18 - 8) / 20 = 0.5 before the multiplier.
    const float target = clamp01((speed - std::abs(windStartVelocity)) / gale) * windVolumeMultiplier;
    // The clamp keeps a frame longer than the fade time from overshooting the target.
    windVolume += (target - windVolume) * clamp01(gameClock.deltaTime / windFadeTime);
    currentWindSound->audioSource()->volume =
        windVolume * windFallSound->volumeScale() * Bystander::LoudnessOf(object()) * AudioManager::volumeSound.value();
}

void BodySounds::StopWindSound() {
    if (currentWindSound) currentWindSound->Stop();
    currentWindSound = nullptr;
    windVolume = 0;
}
