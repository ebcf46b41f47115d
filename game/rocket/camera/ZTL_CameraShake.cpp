/*
 * Turns an intensity into metres of sway, 0.2 for an intensity of 5: SetAmplitude as lasting noise
 * of the CameraView, Shake as one hit at its own place.
 */
#include "game/rocket/camera/ZTL_CameraShake.h"

#include "engine/camera/CameraView.h"
#include "engine/camera/ViewShake.h"

DESCRIBE(ZTL_CameraShake) {
    OPERATIONS(SetAmplitude)
    d.ignored("freeLookCam"); // the one beside it
}

constexpr float metres = 0.04f, pace = 10; // at intensity 1; swings a second

void ZTL_CameraShake::SetAmplitude(float intensity) { get<CameraView>()->setNoise(intensity * metres, pace); }
void ZTL_CameraShake::Shake(float intensity, float seconds) {
    ViewShake::hit(intensity * metres, pace, seconds / 2, object().position());
}
