#include "game/rocket/camera/ZTL_CameraShake.h"

#include "engine/camera/ViewShake.h"

DESCRIBE(ZTL_CameraShake) {}

void ZTL_CameraShake::Shake(float intensity, float seconds) {
    constexpr float metres = 0.04f, pace = 10; // at intensity 1; swings a second
    ViewShake::hit(intensity * metres, pace, seconds / 2, object().position());
}
