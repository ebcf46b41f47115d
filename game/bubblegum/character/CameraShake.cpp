/*
 * Gives the camera a noise whose strength follows a curve over the time of the shake. A trigger
 * stores its values and begins at full strength, then onFrame runs the timer down and applies the
 * curve until StopShake ends it.
 */
#include "game/bubblegum/character/CameraShake.h"

#include "engine/base/Clock.h"

namespace Game::Pelodrin::PhysicsCharacterController {

DESCRIBE(NoiseProfile) { FIELDS(metres, swings) }
DESCRIBE(CameraShake) {
    NEEDED(freeLookCamera)
    FIELDS(shakeIntensity, shakeFrequency, shakeTime, shakeCurve, noiseProfile)
    OPERATIONS(StopShake, LightShake, MediumShake, HeavyShake, EarthquakeShake)
}

void CameraShake::TriggerShake(float intensity, float frequency, float duration) {
    shakeIntensity = intensity;
    shakeFrequency = frequency;
    shakeTime = _shakeTimer = duration;
    _isShaking = true;
    Apply(1);
}

void CameraShake::TriggerShake(float intensity, float frequency, float duration, Curve curve) {
    shakeCurve = std::move(curve);
    TriggerShake(intensity, frequency, duration);
}

void CameraShake::StopShake() {
    _isShaking = false;
    // With the flag down onFrame no longer touches the noise, so it has to be set to zero here.
    Apply(0);
}

void CameraShake::onFrame() {
    if (!_isShaking) return;
    _shakeTimer -= gameClock.deltaTime;
    // Testing the timer first keeps a shake of 0 seconds from dividing by zero. With 0.1 of 0.5
    // seconds left the curve is read at 0.8.
    _shakeTimer > 0 ? Apply(shakeCurve.at(1 - _shakeTimer / shakeTime)) : StopShake();
}

void CameraShake::Apply(float strength) {
    _currentShakeIntensity = shakeIntensity * strength;
    if (freeLookCamera)
        freeLookCamera->setNoise(_currentShakeIntensity * noiseProfile.metres,
                                 shakeFrequency * strength * noiseProfile.swings);
}

} // namespace Game::Pelodrin::PhysicsCharacterController
