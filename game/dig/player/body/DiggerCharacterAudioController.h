// What is heard of the player who digs: each layer has its own steps, and his arm swings.
#pragma once
#include "game/dig/player/body/JetpackSounds.h"

namespace DiggerMode::Character {
class LayerSense;

namespace Audio {

class DiggerCharacterAudioController : public JetpackSounds {
    COMPONENT(DiggerCharacterAudioController, JetpackSounds)
public:
    void PlayDigSound() { Play(digSound, digVolume); }

    // Given, and not called by the game yet
    void SetDigVolume(float volume) { digVolume = clamp01(volume); } // a part of how loud it is made

private:
    void onCreate() override;
    std::string LogName() const override { return "DiggerAudio"; }
    Ref<AudioConfig> NextStep() override;

    Ref<AudioConfig> digSound, groundBreakSound; // his arm swings; what it loosened tumbles
    float digVolume = 0.8f;
    float digSoundDelay = 0.5f; // seconds from the start of a swing until it is heard

    Ref<LayerSense> layers;
};

} // namespace Audio
} // namespace DiggerMode::Character
