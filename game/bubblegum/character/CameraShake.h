// Shakes the picture for a moment, less and less.
#pragma once
#include "engine/base/Curve.h"
#include "engine/camera/CameraView.h"

namespace Game::Pelodrin::PhysicsCharacterController {

// What an intensity and a frequency of 1 mean.
struct NoiseProfile {
    RECORD(NoiseProfile)
    float metres = 0.012f;
    float swings = 50; // a second
};

class CameraShake : public Component {
    COMPONENT(CameraShake, Component)
public:
    // Begins anew when it is shaking already. What isn't said stays as it was for the last one.
    void TriggerShake() { TriggerShake(shakeIntensity, shakeFrequency, shakeTime); }
    void TriggerShake(float intensity, float frequency, float duration);
    void TriggerShake(float intensity, float frequency, float duration, Curve curve);
    void StopShake();

    // Given, and not called by the game yet
    void LightShake() { TriggerShake(5, 0.2f, 0.2f); }
    void MediumShake() { TriggerShake(10, 1, 0.4f); }
    void HeavyShake() { TriggerShake(3, 1, 0.8f); }
    void EarthquakeShake() { TriggerShake(2, 1, 2, Curve{{{0, 0.3f}, {1, 1}}}); } // later ones grow like it
    bool IsShaking() const { return _isShaking; }
    float GetCurrentShakeIntensity() const { return _currentShakeIntensity; }
    void SetNoiseProfile(NoiseProfile profile) { noiseProfile = profile; }

private:
    void onFrame() override;
    void Apply(float strength); // part of the whole

    Ref<CameraView> freeLookCamera;
    float shakeIntensity = 1, shakeFrequency = 0.1f, shakeTime = 0.5f; // of the last shake, with its seconds
    Curve shakeCurve{{{0, 1}, {1, 0}}};                                // what is left of it, over its time
    NoiseProfile noiseProfile;
    float _shakeTimer = 0; // seconds left
    float _currentShakeIntensity = 0;
    bool _isShaking = false;
};

} // namespace Game::Pelodrin::PhysicsCharacterController
