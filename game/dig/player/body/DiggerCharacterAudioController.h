// What is heard of the player: steps, the wind of a fall, the jetpack, and the swings of its arm.
#pragma once
#include "game/core/audio/AudioManager.h"
#include "game/core/audio/Footsteps.h"

namespace DiggerMode::Character {
class LayerSense;
namespace Movement {
class IDigController;
class DiggerCharacterMotor;
class FlyController;
} // namespace Movement

namespace Audio {

class DiggerCharacterAudioController : public Component {
    COMPONENT(DiggerCharacterAudioController, Component)
public:
    // Parts of how loud their sounds are made, 0 to 1.
    void SetFootstepVolume(float volume) { footstepVolume = clamp01(volume); }
    void SetDigVolume(float volume) { digVolume = clamp01(volume); }
    void SetFlyVolume(float volume) { flyVolume = clamp01(volume); }
    void SetWindVolume(float volume) { windVolumeMultiplier = clamp01(volume); }
    void SetFootstepInterval(float shortest, float longest); // seconds

    void PlayDigSound() { Play(digSound, digVolume); }
    void StopWindSound();
    void StopFlySound();

private:
    void onCreate() override;
    void onFrame() override;
    void onDisable() override;
    void Walk();
    void Fall();
    void Fly();
    Ref<AudioScript> Play(Ref<AudioConfig> sound, float volume = 1, bool loop = false);
    float WindTarget() const; // how loud the wind will be if the fall goes on like this, 0 to 1

    std::vector<Ref<AudioConfig>> defaultFootstepSounds;          // up on the surface
    float minFootstepInterval = 0.3f, maxFootstepInterval = 0.6f; // seconds; running and hardly moving
    float footstepVolume = 1, digVolume = 1, flyVolume = 1, windVolumeMultiplier = 1;
    float windStartVelocity = -8; // metres a second; silent above
    float windFadeTime = 0.5f;
    Ref<AudioConfig> digSound;  // a swing of the arm; the pickaxe's when not given
    float digSoundDelay = 0.5f; // seconds from its start until it is heard

    Ref<Movement::DiggerCharacterMotor> motor;
    Ref<Movement::IDigController> digController;
    Ref<Movement::FlyController> flyController;
    Ref<LayerSense> layers;
    Footsteps footsteps;
    Ref<AudioScript> currentWindSound, currentFlySound;
    float windVolume = 0;
    bool isPlayingFlySound = false;
};

} // namespace Audio
} // namespace DiggerMode::Character
