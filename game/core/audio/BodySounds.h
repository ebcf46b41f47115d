// What is heard of somebody on his way: steps that follow his pace, and the wind of a fall.
#pragma once
#include "engine/scene/Component.h"
#include "game/core/audio/Footsteps.h"

class AudioScript;

class BodySounds : public Component {
    COMPONENT(BodySounds, Component)
public:
    void StopWindSound();

    // Given, and not called by the game yet

    // Parts of how loud the sounds are made, 0 to 1.
    void SetFootstepVolume(float volume) { footstepVolume = clamp01(volume); }
    void SetWindVolume(float volume) { windVolumeMultiplier = clamp01(volume); }
    void SetFootstepInterval(float shortest, float longest); // seconds

protected:
    // Asked in each frame.
    virtual float Pace() const = 0;      // of feet that touch the ground, 0 to 1; nobody hears less than a tenth
    virtual float FallSpeed() const = 0; // metres a second; 0 where no wind blows
    virtual Ref<AudioConfig> NextStep() { return footsteps.next(defaultFootstepSounds); }

    void onFrame() override;
    void onDisable() override { StopWindSound(); }

    // Where he is, and as softly as bystanders are heard.
    Ref<AudioScript> Play(Ref<AudioConfig> sound, float volume = 1, bool loop = false) const;
    // Common sounds for those that content hasn't given.
    static void Fill(std::initializer_list<std::pair<Ref<AudioConfig>&, Ref<AudioConfig>>> sounds);

    std::vector<Ref<AudioConfig>> defaultFootstepSounds;
    Ref<AudioConfig> windFallSound, landSound; // who is told of his landings plays the second
    float windStartVelocity = -8;              // metres a second; silent above
    Footsteps footsteps;

private:
    void Walk();
    void Fall();

    float minFootstepInterval = 0.3f, maxFootstepInterval = 0.6f; // seconds; running and hardly moving
    float footstepVolume = 0.7f, windVolumeMultiplier = 1;
    float windFadeTime = 0.5f; // seconds

    Ref<AudioScript> currentWindSound;
    float windVolume = 0;
};
