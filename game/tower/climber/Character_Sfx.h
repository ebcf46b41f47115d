// Another way to hear a climber: steps, ladder and wind go on all the time, and are let out when he does what they
// belong to. His landing is the louder the higher he has let go.
#pragma once
#include "game/core/audio/AudioConfig.h"
#include "game/tower/climber/TessarCharacter.h"

class AudioScript;

class Character_Sfx : public TessarCharacter_Component {
    COMPONENT(Character_Sfx, TessarCharacter_Component)
public:
    // Given, and not called by the game yet
    void StopFootSteps() { Stop(_asFootsteps); }

private:
    void onCreate() override;
    void onFirstFrame() override;
    void onFrame() override;
    void onDestroy() override;
    void Land(bool hasJustClimbed);
    void Climb();
    static void LetOut(const Ref<AudioScript>& sound, bool heard);
    static void Stop(Ref<AudioScript>& sound);

    Ref<AudioConfig> _sfxFootsteps, _sfxClimb, _sfxWind;
    std::vector<Ref<AudioConfig>> _sfxJumps, _sfxLandings; // one by chance
    float _footstepThreshold = 1;                          // metres a second

    Ref<AudioScript> _asFootsteps, _asClimb, _asWind;
    float _landingVolumn = 0;
    bool _isClimbing = false;
};
