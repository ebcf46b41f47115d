#include "game/dig/player/body/DiggerCharacterAudioController.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/tween/TweenSteps.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/FlyController.h"
#include "game/dig/player/body/DiggerAudioFactory.h"
#include "game/dig/player/body/LayerSense.h"
#include "game/dig/player/dig/IDigController.h"

namespace DiggerMode::Character::Audio {

DESCRIBE(DiggerCharacterAudioController) {
    FIELDS(defaultFootstepSounds, minFootstepInterval, maxFootstepInterval, windStartVelocity, windFadeTime, digSound,
           digSoundDelay)
}

void DiggerCharacterAudioController::onCreate() {
    motor = get<Movement::DiggerCharacterMotor>();
    digController = get<Movement::IDigController>();
    flyController = get<Movement::FlyController>();
    layers = get<LayerSense>();
    if (!digSound) digSound = DiggerAudioFactory::DigSound();
    if (!motor) logError("[DiggerAudio] DiggerCharacterMotor not found!");
    if (!digController) return logError("[DiggerAudio] DigController not found!");
    if (!flyController) return logError("[DiggerAudio] FlyController not found!");
    digController->OnDigSoundPlay.add(this,
                                      [this] { delayedCall(digSoundDelay, [this] { PlayDigSound(); }).endWith(this); });
    digController->OnGroundBroken.add(this, [this] { Play(DiggerAudioFactory::GroundBreakSound()); });
    flyController->OnEnergyDepleted.add(this, [this] { Play(DiggerAudioFactory::EnergyDepletedSound()); });
}

void DiggerCharacterAudioController::onFrame() {
    if (!motor) return;
    Walk();
    Fall();
    Fly();
}

Ref<AudioScript> DiggerCharacterAudioController::Play(Ref<AudioConfig> sound, float volume, bool loop) {
    Ref<AudioScript> playing = AudioManager::Play(sound, object().position(), loop);
    if (playing) playing->audioSource()->volume *= volume;
    return playing;
}

static void stop(Ref<AudioScript>& sound) {
    if (sound) sound->Stop();
    sound = nullptr;
}
void DiggerCharacterAudioController::StopWindSound() { stop(currentWindSound); }
void DiggerCharacterAudioController::StopFlySound() { stop(currentFlySound); }

void DiggerCharacterAudioController::onDisable() {
    StopWindSound();
    StopFlySound();
    isPlayingFlySound = false;
}

void DiggerCharacterAudioController::SetFootstepInterval(float shortest, float longest) {
    minFootstepInterval = std::max(0.1f, shortest);
    maxFootstepInterval = std::max(minFootstepInterval + 0.1f, longest);
}

void DiggerCharacterAudioController::Walk() {
    if (!motor->IsGrounded() || motor->IsFlying() || motor->IsDigging()) return;
    if (!footsteps.due(motor->GetNormalizedSpeed(), minFootstepInterval, maxFootstepInterval)) return;
    Ref<AudioConfig> below = layers ? layers->StepSound() : nullptr;
    Play(below ? below : footsteps.next(defaultFootstepSounds), footstepVolume);
}

float DiggerCharacterAudioController::WindTarget() const {
    constexpr float gale = 20; // metres a second above the start
    return clamp01((std::abs(motor->Velocity().y) - std::abs(windStartVelocity)) / gale) * windVolumeMultiplier;
}

void DiggerCharacterAudioController::Fall() {
    if (!motor->IsFalling() || motor->IsFlying()) return StopWindSound();
    Ref<AudioConfig> sound = DiggerAudioFactory::WindFallSound();
    if (!currentWindSound) {
        currentWindSound = Play(sound, 0, true);
        windVolume = 0;
    }
    if (!currentWindSound) return;
    windVolume += (WindTarget() - windVolume) * clamp01(gameClock.deltaTime / windFadeTime);
    currentWindSound->audioSource()->volume = windVolume * sound->volumeScale() * AudioManager::volumeSound.value();
}

void DiggerCharacterAudioController::Fly() {
    if (motor->IsFlying() == isPlayingFlySound) return;
    isPlayingFlySound = motor->IsFlying();
    if (!isPlayingFlySound) return StopFlySound();
    Play(DiggerAudioFactory::StartFlySound(), flyVolume);
    currentFlySound = Play(DiggerAudioFactory::FlySound(), flyVolume, true);
}

} // namespace DiggerMode::Character::Audio
