// The wind round a climber's ears: it grows with his height, roars when he falls, and holds its breath just before he
// lands.
#pragma once
#include "game/core/audio/AudioManager.h"

namespace RiridAzaDuvu::Character {
namespace Movement {
class CharacterMotor;
}

class ClimberWind : public Component {
    COMPONENT(ClimberWind, Component)
    void onFirstFrame() override;
    void onFrame() override;
    void onDisable() override { Stop(); }
    void Stop();

    Ref<AudioConfig> _sound;
    float _highest = 400;        // metres, from where on height adds nothing more ...
    float _fastest = 60;         // ... and metres a second, up or down
    float _heightVolume = 0.35f; // share of the whole volume that height alone gives
    float _fadeTime = 0.25f;     // seconds

    Ref<Movement::CharacterMotor> motor;
    Ref<AudioScript> playing;
    float lastHeight = 0, volume = 0;
};

} // namespace RiridAzaDuvu::Character
