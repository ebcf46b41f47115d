// What a character sounds like: feet on the ground, jumps, landings and the jetpack's push.
#pragma once
#include "game/character/base/CharacterComponent.h"
#include "game/core/audio/AudioConfig.h"

class AudioScript;

class KCCharacterSfx : public CharacterComponent {
    COMPONENT(KCCharacterSfx, CharacterComponent)
public:
    void PlayJump() { Play(_sfxJumps); }
    void PlayLanding();
    void PlayBoost() { Play(_sfxBoosts); }
    void StopFootSteps();

private:
    void onFirstFrame() override;
    void onFrame() override;
    void onDestroy() override { StopFootSteps(); }
    void Play(const std::vector<Ref<AudioConfig>>& sounds); // one of them

    Ref<AudioConfig> _sfxFootsteps; // goes on as long as he walks
    std::vector<Ref<AudioConfig>> _sfxJumps, _sfxLandings, _sfxBoosts;
    float _footstepThreshold = 0.5f; // metres a second

    Ref<AudioScript> _asFootsteps;
};
