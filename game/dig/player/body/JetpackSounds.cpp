/*
 * Follows the motor's state and turns it into sound. Each frame onFrame compares whether he flies
 * with whether the flying sound is on, and acts only on a change. Pace and FallSpeed are the
 * overrides that give BodySounds its speeds for steps and wind.
 */
#include "game/dig/player/body/JetpackSounds.h"

#include "game/core/audio/AudioScript.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/FlyController.h"

namespace DiggerMode::Character::Audio {

DESCRIBE(JetpackSounds) {
    FIELDS(startFlySound, flySound, flyVolume, energyDepletedSound)
    OPERATIONS(StopFlySound, SetFlyVolume)
    d.ignored("motor", "digController", "flyController", "animationIntegrator", "inputProvider",
              "cooldownSystem"); // the ones beside it
}

void JetpackSounds::onCreate() {
    motor = Part<Movement::DiggerCharacterMotor>("DiggerCharacterMotor");
    // Without a FlyController only the sound of spent energy is lost: flying itself is read from
    // the motor.
    if (auto jetpack = Part<Movement::FlyController>("FlyController"))
        jetpack->OnEnergyDepleted.add(this, [this] { Play(energyDepletedSound); });
}

void JetpackSounds::onFrame() {
    BodySounds::onFrame();
    const bool isFlying = motor && motor->IsFlying();
    if (isFlying == isPlayingFlySound) return;
    if (!isFlying) return StopFlySound();
    // Set whether or not Play returns anything, so a missing sound isn't started anew in each
    // frame.
    isPlayingFlySound = true;
    Play(startFlySound, flyVolume);
    currentFlySound = Play(flySound, flyVolume, true);
}

void JetpackSounds::onDisable() {
    BodySounds::onDisable();
    // No frame would notice the end of the flight while this is disabled. With the flag cleared,
    // one who still flies when it is enabled again hears the start anew.
    StopFlySound();
}

void JetpackSounds::StopFlySound() {
    if (currentFlySound) currentFlySound->Stop();
    currentFlySound = nullptr;
    isPlayingFlySound = false;
}

float JetpackSounds::Pace() const {
    // Without a motor, in the air or during a dig the pace is 0.
    return motor && motor->IsGrounded() && !motor->IsFlying() && !motor->IsDigging() ? motor->GetNormalizedSpeed() : 0;
}

float JetpackSounds::FallSpeed() const {
    // The sign is turned: a velocity of -12 gives a fall speed of 12.
    return motor && motor->IsFalling() && !motor->IsFlying() ? -motor->Velocity().y : 0;
}

} // namespace DiggerMode::Character::Audio
