// Plays one clip of a cue, beside an AudioSource. The AudioManager uses them again and again.
#pragma once
#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"
#include "game/toolkit/audio/AudioCueSO.h"

namespace Jorrin::JorrinFramework::Audio {

class SoundEmitter : public Component {
    COMPONENT(SoundEmitter, Component)
public:
    // Loops begin somewhere in their clip, so that two of them never sound as one.
    void Play(Clip clip, Ref<AudioConfigurationSO> settings, bool hasToLoop, vec3 position);
    void Stop();
    void Finish(); // a loop goes on to the end of its clip
    void FadeInAudioClip(Clip clip, Ref<AudioConfigurationSO> settings, float duration); // without end
    void FadeOutAudioClip(float duration);
    bool IsPlaying() const { return _audioSource->isPlaying(); }
    void IgnoreListenerPause() { _audioSource->ignorePause = true; }

    Event<Ref<SoundEmitter>> OnSoundFinishedPlaying; // once for each play
    Audio::AudioCueKey AudioCueKey;                  // of the play it serves

    // Given, and not called by the game yet
    Clip GetClip() const { return _audioSource->clip; }

private:
    void onCreate() override;
    void ReportDone();
    void SetVolume(float volume);
    void UpdateVolume() { SetVolume(_volume); }

    Ref<AudioSource> _audioSource;
    Ref<AudioConfigurationSO> _settings;
    float _volume = 1; // before the player's own
    Tween _fade, _end;
};

} // namespace Jorrin::JorrinFramework::Audio
