/*
 * Starts the looping footsteps once, at the first frame, then moves their player along with the
 * character and switches its audio source on and off. Jumps, landings and boosts are single
 * sounds, picked at random from their lists. After StopFootSteps the loop is gone for good and
 * onFrame returns at once.
 */
#include "game/character/look/KCCharacterSfx.h"

#include "engine/base/Random.h"
#include "engine/physics/KinematicMotor.h"
#include "game/core/audio/AudioConfig.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/audio/AudioScript.h"
#include "game/hub/settings/VibrationManager.h"

DESCRIBE(KCCharacterSfx) {
    FIELDS(_sfxFootsteps, _sfxJumps, _sfxLandings, _sfxBoosts, _footstepThreshold)
    OPERATIONS(PlayJump, StopFootSteps, PlayLanding, PlayBoost)
}

void KCCharacterSfx::onFirstFrame() {
    _asFootsteps = AudioManager::Play(_sfxFootsteps, object().position(), true);
    // Silent until onFrame has looked at the motor, or a standing character would start with a
    // step.
    if (_asFootsteps) _asFootsteps->audioSource()->setEnabled(false);
}

void KCCharacterSfx::onFrame() {
    if (!_asFootsteps) return;
    const KinematicMotor& motor = *Character()->Motor();
    _asFootsteps->object().setPosition(object().position());
    // With the default threshold of 0.5, a speed of 0.6 on stable ground is heard, while 0.5, or
    // any speed in the air, is not.
    _asFootsteps->audioSource()->setEnabled(motor.ground.stable &&
                                            glm::length(motor.baseVelocity) > _footstepThreshold);
}

// Its player goes back to the others as they expect it.
void KCCharacterSfx::StopFootSteps() {
    if (!_asFootsteps) return;
    _asFootsteps->audioSource()->setEnabled(true);
    // The field is emptied as the player stops, so a second call, such as the one from onDestroy,
    // does nothing.
    std::exchange(_asFootsteps, {})->Stop();
}

void KCCharacterSfx::PlayLanding() {
    Play(_sfxLandings);
    if (Character()->IsPlayer()) VibrationManager::LightImpact();
}

void KCCharacterSfx::Play(const std::vector<Ref<AudioConfig>>& sounds) {
    if (!sounds.empty()) AudioManager::Play(effectRandom.pick(sounds), object().position(), false);
}
