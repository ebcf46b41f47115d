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
    // Begins anew when it is shaking already.
    void TriggerShake(float intensity, float frequency, float duration);

private:
    void onFrame() override;
    void Apply(float strength); // part of the whole

    Ref<CameraView> freeLookCamera;
    float shakeIntensity = 0, shakeFrequency = 0, shakeTime = 0; // of the last shake, with its seconds
    Curve shakeCurve{{{0, 1}, {1, 0}}};                          // what is left of it, over its time
    NoiseProfile noiseProfile;
    float _shakeTimer = 0; // seconds left
    bool _isShaking = false;
};

} // namespace Game::Pelodrin::PhysicsCharacterController
