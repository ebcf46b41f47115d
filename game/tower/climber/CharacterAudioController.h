// What is heard of a climber: steps that sound like the ground below him, rungs, his jumps and the wind of his falls.
#pragma once
#include "game/core/audio/BodySounds.h"
#include "game/tower/climber/CharacterAudioFactory.h"

namespace RiridAzaDuvu::Character {
namespace Movement {
class CharacterMotor;
class ClimbController;
} // namespace Movement

namespace Audio {

// Looks ten times a second what he stands on.
class SurfaceDetector : public Component {
    COMPONENT(SurfaceDetector, Component)
public:
    SurfaceType CurrentSurfaceType() const { return currentSurfaceType; }
    void ForceDetectSurface(); // now

    // Given, and not called by the game yet
    void SetDefaultSurfaceType(SurfaceType type) { defaultSurfaceType = type; }

private:
    void onFirstFrame() override;

    LayerMask groundLayerMask{~0u};
    float detectionDistance = 0.5f;                         // metres
    vec3 detectionOffset{0};                                // of where it looks down from
    SurfaceType defaultSurfaceType = SurfaceType::Concrete; // where the ground doesn't say what it is

    SurfaceType currentSurfaceType = SurfaceType::Concrete;
};

class CharacterAudioController : public BodySounds {
    COMPONENT(CharacterAudioController, BodySounds)
public:
    // Given, and not called by the game yet
    void SetClimbVolume(float volume) { climbVolume = clamp01(volume); } // a part of how loud the rungs are made

private:
    void onCreate() override;
    void onFrame() override;
    float Pace() const override;
    float FallSpeed() const override;
    Ref<AudioConfig> NextStep() override; // its own only where the surface has none

    Ref<AudioConfig> jumpSound, climbJumpSound; // from the ground, and off a ladder
    std::vector<Ref<AudioConfig>> climbSounds;
    float climbSoundInterval = 0.8f; // seconds
    float climbVolume = 0.6f;

    Ref<Movement::CharacterMotor> motor;
    Ref<Movement::ClimbController> climbController;
    Ref<SurfaceDetector> surfaceDetector;
    Footsteps rungs;
};

} // namespace Audio
} // namespace RiridAzaDuvu::Character
