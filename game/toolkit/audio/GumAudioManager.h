// Plays what the two channels ask for: sounds on emitters from a pool, music on one of its own. It also keeps this
// minigame's own volumes, which end with it; those of the yard count as well.
#pragma once
#include <deque>

#include "engine/scene/Template.h"
#include "game/toolkit/audio/SoundEmitter.h"

namespace Jorrin::JorrinFramework::Audio {

// The emitters of each play that still sounds.
class SoundEmitterVault {
public:
    using Emitters = std::vector<Ref<SoundEmitter>>;
    AudioCueKey Add(Ref<AudioCueSO> cue, Emitters emitters);
    const Emitters* Get(const AudioCueKey& key) const;
    void Remove(const AudioCueKey& key, Ref<SoundEmitter> emitter); // the play is over with its last sound

private:
    std::map<AudioCueKey, Emitters> _emitters;
};

class AudioManager : public Component {
    COMPONENT(AudioManager, Component)
public:
    void ToggleMusicVolume(bool enabled) { ChangeVolume("MusicVolume", enabled ? 1 : 0); }
    void ToggleSfxVolume(bool enabled) { ChangeVolume("SFXVolume", enabled ? 1 : 0); }

    // Given, and not called by the game yet
    void CleanPool(); // idle emitters go; no play is known any more

private:
    void onCreate() override;
    void onFirstFrame() override;
    void onDestroy() override;

    void PlayAudioCue(const AudioCuePlay& play, std::optional<AudioCueKey>& answer);
    void StopAudioCue(const AudioCueKey& key, Ref<AudioCueSO> cue, std::optional<bool>& answer);
    void FinishAudioCue(const AudioCueKey& key, std::optional<bool>& answer);
    void PlayMusicTrack(const AudioCuePlay& play, std::optional<AudioCueKey>& answer);
    void StopMusicTrack(const AudioCueKey& key, Ref<AudioCueSO> cue, std::optional<bool>& answer);
    void BeginMusic();
    Ref<SoundEmitter> GetSoundEmitter();
    void CleanEmitter(Ref<SoundEmitter> emitter);

    void ChangeVolume(const std::string& parameter, float volume); // from 0 to 1; kept for the next visit
    void SetGroupVolume(const std::string& parameter, float decibels);

    Ref<Template> soundEmitterPrototype;
    Ref<SoundEmitter> musicSoundEmitter;
    Ref<AudioCueEventChannelSO> sfxEventChannel, musicEventChannel;
    Dictionary<std::string, std::vector<AudioGroup>> audioMixer; // what each volume governs

    std::deque<Ref<SoundEmitter>> _soundEmitterQueue; // idle; some may be gone with what they followed
    SoundEmitterVault _soundEmitterVault;
    AudioCuePlay _music; // asked for last
    Clip _track;         // of it; none when it was stopped
};

} // namespace Jorrin::JorrinFramework::Audio
