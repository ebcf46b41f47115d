// What is heard of a climber who walks: steps that sound like the ground below him.
#pragma once
#include "game/core/audio/Footsteps.h"
#include "game/tower/climber/CharacterAudioFactory.h"

namespace RiridAzaDuvu::Character {
namespace Movement {
class CharacterMotor;
}

namespace Audio {

// Looks ten times a second what he stands on.
class SurfaceDetector : public Component {
    COMPONENT(SurfaceDetector, Component)
public:
    SurfaceType CurrentSurfaceType() const { return currentSurfaceType; }
    void ForceDetectSurface(); // now
    void SetDefaultSurfaceType(SurfaceType type) { defaultSurfaceType = type; }

private:
    void onFirstFrame() override;

    LayerMask groundLayerMask{~0u};
    float detectionDistance = 0.5f; // metres
    vec3 detectionOffset{0, 0.2f, 0};
    SurfaceType defaultSurfaceType = SurfaceType::Concrete; // where the ground doesn't say what it is

    SurfaceType currentSurfaceType = SurfaceType::Concrete;
};

class CharacterAudioController : public Component {
    COMPONENT(CharacterAudioController, Component)
public:
    void SetFootstepInterval(float shortest, float longest); // seconds
    void SetFootstepVolume(float volume) { footstepVolume = clamp01(volume); }
    void SetClimbVolume(float volume) { climbVolume = clamp01(volume); }
    void SetWindVolume(float volume) { windVolumeMultiplier = clamp01(volume); }

private:
    void onCreate() override;
    void onFrame() override;

    float minFootstepInterval = 0.3f, maxFootstepInterval = 0.6f;              // seconds; running and hardly moving
    float footstepVolume = 0.7f, climbVolume = 0.6f, windVolumeMultiplier = 1; // wishes: sounds keep their own
    std::vector<Ref<AudioConfig>> footstepSounds;                              // where the surface has none

    Ref<Movement::CharacterMotor> motor;
    Ref<SurfaceDetector> surfaceDetector;
    Footsteps footsteps;
};

} // namespace Audio
} // namespace RiridAzaDuvu::Character
