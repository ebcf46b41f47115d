// Asks for a sound; the scene's AudioManager plays it. Other components and events of content call it:
//
//   /Pop: { AudioCue: { audioCue: config/gum/sounds/pop, audioCueEventChannel: config/gum/channels/sounds
//                       audioConfiguration: config/gum/sounds/as/world } }
#pragma once
#include "engine/scene/Component.h"
#include "game/toolkit/audio/AudioCueSO.h"

namespace Jorrin::JorrinFramework::Audio {

class AudioCue : public Component {
    COMPONENT(AudioCue, Component)
public:
    void PlayAudioCue();   // nothing happens when the cue's replay delay isn't over
    void StopAudioCue();   // the last play
    void FinishAudioCue(); // the last play goes on to the end of its clip

private:
    void onFirstFrame() override;
    void onDisable() override;

    Ref<AudioCueSO> audioCue;
    bool playOnStart = false, stopOnDisable = false;
    float startDelay = 0; // seconds
    Ref<AudioCueEventChannelSO> audioCueEventChannel;
    Ref<AudioConfigurationSO> audioConfiguration;
    bool followParent = false; // the sound moves along with this object
    AudioCueKey _controlKey;   // of the last play
    double _lastPlayTime = -1; // game time; -1: never
};

} // namespace Jorrin::JorrinFramework::Audio
