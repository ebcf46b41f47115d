#include "game/bubblegum/character/CameraShake.h"

#include "engine/base/Clock.h"

namespace Game::Pelodrin::PhysicsCharacterController {

DESCRIBE(NoiseProfile) { FIELDS(metres, swings) }
DESCRIBE(CameraShake) {
    NEEDED(freeLookCamera)
    FIELDS(shakeCurve, noiseProfile)
}

void CameraShake::TriggerShake(float intensity, float frequency, float duration) {
    shakeIntensity = intensity;
    shakeFrequency = frequency;
    shakeTime = _shakeTimer = duration;
    _isShaking = true;
    Apply(1);
}

void CameraShake::onFrame() {
    if (!_isShaking) return;
    _shakeTimer -= gameClock.deltaTime;
    _isShaking = _shakeTimer > 0;
    Apply(_isShaking ? shakeCurve.at(1 - _shakeTimer / shakeTime) : 0);
}

void CameraShake::Apply(float strength) {
    freeLookCamera->setNoise(shakeIntensity * strength * noiseProfile.metres,
                             shakeFrequency * strength * noiseProfile.swings);
}

} // namespace Game::Pelodrin::PhysicsCharacterController
