#include "game/dig/player/body/DiggerCharacterAudioController.h"

#include "engine/base/Clock.h"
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
    digController->OnDigSoundPlay.add(this,
                                      [this] { delayedCall(digSoundDelay, [this] { Play(digSound); }).endWith(this); });
    digController->OnGroundBroken.add(this, [this] { Play(DiggerAudioFactory::GroundBreakSound()); });
    flyController->OnEnergyDepleted.add(this, [this] { Play(DiggerAudioFactory::EnergyDepletedSound()); });
}

void DiggerCharacterAudioController::onFrame() {
    Walk();
    Fall();
    Fly();
}

static void stop(Ref<AudioScript>& sound) {
    if (sound) sound->Stop();
    sound = nullptr;
}

void DiggerCharacterAudioController::onDisable() {
    stop(currentWindSound);
    stop(currentFlySound);
    isPlayingFlySound = false;
}

void DiggerCharacterAudioController::Walk() {
    if (!motor->IsGrounded() || flyController->IsFlying() || digController->IsDigging()) return;
    if (!footsteps.due(motor->GetNormalizedSpeed(), minFootstepInterval, maxFootstepInterval)) return;
    Ref<AudioConfig> below = layers ? layers->StepSound() : nullptr;
    Play(below ? below : footsteps.next(defaultFootstepSounds));
}

float DiggerCharacterAudioController::WindTarget() const {
    constexpr float gale = 20; // metres a second above the start
    return clamp01((std::abs(motor->Velocity().y) - std::abs(windStartVelocity)) / gale);
}

void DiggerCharacterAudioController::Fall() {
    if (!motor->IsFalling() || flyController->IsFlying()) return stop(currentWindSound);
    Ref<AudioConfig> sound = DiggerAudioFactory::WindFallSound();
    if (!currentWindSound) {
        currentWindSound = AudioManager::Play(sound, object().position(), true);
        windVolume = 0;
    }
    if (!currentWindSound) return;
    windVolume += (WindTarget() - windVolume) * clamp01(gameClock.deltaTime / windFadeTime);
    currentWindSound->audioSource()->volume = windVolume * sound->volumeScale() * AudioManager::volumeSound.value();
}

void DiggerCharacterAudioController::Fly() {
    if (flyController->IsFlying() == isPlayingFlySound) return;
    isPlayingFlySound = flyController->IsFlying();
    if (!isPlayingFlySound) return stop(currentFlySound);
    Play(DiggerAudioFactory::StartFlySound());
    currentFlySound = AudioManager::Play(DiggerAudioFactory::FlySound(), object().position(), true);
}

} // namespace DiggerMode::Character::Audio
