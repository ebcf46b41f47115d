// What is heard of a flyer: his steps, and of the player his whole flight, with the music of each layer.
#pragma once
#include "game/core/audio/Footsteps.h"
#include "game/hub/walking/RushingAir.h"
#include "game/rocket/flight/FlightMeter.h"
#include "game/rocket/flight/ZTL_Character.h"

class ZTL_CharacterSfx : public ZTL_CharacterComponent {
    COMPONENT(ZTL_CharacterSfx, ZTL_CharacterComponent)
public:
    void PlayJump() { Play(_sfxJumps); }
    void PlayLanding(); // after a jump, or from an edge

    // Given, and not called by the game yet
    void StopFootSteps() { setEnabled(false); } // for good

private:
    void onCreate() override;
    void onFrame() override;
    void OnNextSky(const ZTL_SpaceLayer& layer);
    void Play(const std::vector<Ref<AudioConfig>>& sounds); // one of them

    std::vector<Ref<AudioConfig>> _sfxFootsteps, _sfxJumps, _sfxLandings;
    float _footstepThreshold = 1; // metres a second; slower ones go on tiptoe

    Footsteps _footsteps;
    double _lastSky = -1e30; // game time
};

class FlightWind : public RushingAir {
    COMPONENT(FlightWind, RushingAir)
    void onCreate() override;
    bool IsStill() const override;
};

// The rockets on his back, as long as they carry him up.
class FlightEngine : public RushingAir {
    COMPONENT(FlightEngine, RushingAir)
    bool IsStill() const override;
};
