/*
 * Turns the play, stop and finish requests of two channels into sound. A request for an effect
 * takes an emitter per clip from the queue, files them in the vault under a new key and starts
 * them; when an emitter reports its end, CleanEmitter queues it again and strikes it from the
 * vault. Music has one emitter outside the pool, whose end report calls BeginMusic, and so a
 * waiting track gets its turn. Volumes go to the mixer in decibels and to the preferences as plain
 * numbers.
 */
#include "game/toolkit/audio/GumAudioManager.h"

#include "engine/audio/AudioMixer.h"
#include "engine/base/Log.h"
#include "engine/storage/Preferences.h"

namespace Jorrin::JorrinFramework::Audio {

// For the outgoing track; the next one fades in over the fadeInDuration of its own cue.
constexpr float musicFadeOut = 2; // seconds

DESCRIBE(AudioManager) {
    NEEDED(soundEmitterPrototype, musicSoundEmitter, sfxEventChannel, musicEventChannel, audioMixer)
    OPERATIONS(ToggleMusicVolume, ToggleSfxVolume, CleanPool)
}

// The key is stamped on the emitters before the list moves into the map, so that CleanEmitter can
// find the entry from the emitter alone.
AudioCueKey SoundEmitterVault::Add(Ref<AudioCueSO> cue, Emitters emitters) {
    AudioCueKey key = AudioCueKey::Create(cue);
    for (Ref<SoundEmitter> emitter : emitters) emitter->AudioCueKey = key;
    _emitters.emplace(key, std::move(emitters));
    return key;
}
const SoundEmitterVault::Emitters* SoundEmitterVault::Get(const AudioCueKey& key) const {
    auto found = _emitters.find(key);
    return found == _emitters.end() ? nullptr : &found->second;
}
void SoundEmitterVault::Remove(const AudioCueKey& key, Ref<SoundEmitter> emitter) {
    auto found = _emitters.find(key);
    if (found == _emitters.end()) return;
    // Empty references go as well, because IsPlaying is asked of all that remain. With none left
    // none_of is true, and the entry goes too.
    std::erase_if(found->second, [&](Ref<SoundEmitter> other) { return !other || other == emitter; });
    if (std::ranges::none_of(found->second, &SoundEmitter::IsPlaying)) _emitters.erase(found);
}

void AudioManager::onCreate() {
    sfxEventChannel->OnAudioCuePlayRequested.add(this, &AudioManager::PlayAudioCue);
    sfxEventChannel->OnAudioCueStopRequested.add(this, &AudioManager::StopAudioCue);
    sfxEventChannel->OnAudioCueFinishRequested.add(this, &AudioManager::FinishAudioCue);
    musicEventChannel->OnAudioCuePlayRequested.add(this, &AudioManager::PlayMusicTrack);
    musicEventChannel->OnAudioCueStopRequested.add(this, &AudioManager::StopMusicTrack);
    musicSoundEmitter->OnSoundFinishedPlaying.add(this, &AudioManager::BeginMusic);
}

void AudioManager::onFirstFrame() {
    for (const char* parameter : {"SFXVolume", "MusicVolume"})
        ChangeVolume(parameter, preferences().getFloat(parameter, 1));
    ChangeVolume("MasterVolume", 1);
}

// Channels forget listeners that are gone, and emitters end with their scene.
void AudioManager::onDestroy() {
    // 0 dB is full level, not silence. This bypasses ChangeVolume, so the saved volumes stay as
    // they are.
    for (auto& [parameter, groups] : audioMixer) SetGroupVolume(parameter, 0);
}

// ---- sounds ----

void AudioManager::PlayAudioCue(const AudioCuePlay& play, std::optional<AudioCueKey>& answer) {
    if (!running()) return; // windows that close with their scene are silent
    const std::vector<Clip> clips = play.cue->GetClips();
    SoundEmitterVault::Emitters emitters;
    for (size_t i = 0; i < clips.size(); i++) emitters.push_back(GetSoundEmitter());
    // Add gets a copy, so the local list still serves the loop below.
    answer = _soundEmitterVault.Add(play.cue, emitters);
    for (size_t i = 0; i < clips.size(); i++) {
        emitters[i]->object().setParent(play.parent ? play.parent : &object());
        // A cue that fades in loops at vec3(0): its looping flag and the requested position count
        // only in the other branch.
        if (play.cue->fadeIn)
            emitters[i]->FadeInAudioClip(clips[i], play.configuration, play.cue->fadeInDuration);
        else
            emitters[i]->Play(clips[i], play.configuration, play.cue->looping, play.position);
    }
}

void AudioManager::StopAudioCue(const AudioCueKey& key, Ref<AudioCueSO> cue, std::optional<bool>& answer) {
    const SoundEmitterVault::Emitters* playing = _soundEmitterVault.Get(key);
    answer = playing != nullptr;
    if (!playing) return;
    // Stop reports at once and reaches Remove through CleanEmitter, which would alter or free the
    // vault's own list during this loop.
    const auto emitters = *playing; // those that stop leave the list
    for (Ref<SoundEmitter> emitter : emitters) {
        if (!emitter) continue;
        if (cue->fadeOut)
            emitter->FadeOutAudioClip(cue->fadeOutDuration);
        else
            emitter->Stop();
    }
}

void AudioManager::FinishAudioCue(const AudioCueKey& key, std::optional<bool>& answer) {
    const SoundEmitterVault::Emitters* playing = _soundEmitterVault.Get(key);
    answer = playing != nullptr;
    if (!playing) return logWarning("Finishing an AudioCue was requested, but the AudioCue was not found.");
    for (Ref<SoundEmitter> emitter : *playing)
        if (emitter) emitter->Finish();
}

Ref<SoundEmitter> AudioManager::GetSoundEmitter() {
    Ref<SoundEmitter> emitter;
    // An emitter destroyed along with its parent leaves an empty reference in the queue; those are
    // dropped until a live one turns up.
    while (!emitter && !_soundEmitterQueue.empty()) {
        emitter = _soundEmitterQueue.front();
        _soundEmitterQueue.pop_front();
    }
    if (!emitter) {
        emitter = World::instantiate(soundEmitterPrototype, &object())->get<SoundEmitter>();
        // Subscribed once, when it is made; a reused emitter still has this listener.
        emitter->OnSoundFinishedPlaying.add(this, &AudioManager::CleanEmitter);
    }
    emitter->object().setActive(true);
    return emitter;
}

// Emitters that still sound are not in the queue and play on, but stop and finish requests for
// their keys now answer false. When they end they are queued again, and Remove finds no entry.
void AudioManager::CleanPool() {
    for (Ref<SoundEmitter> emitter : std::exchange(_soundEmitterQueue, {}))
        if (emitter) World::destroy(&emitter->object());
    _soundEmitterVault = {};
}

void AudioManager::CleanEmitter(Ref<SoundEmitter> emitter) {
    emitter->object().setActive(false);
    _soundEmitterQueue.push_back(emitter);
    _soundEmitterVault.Remove(emitter->AudioCueKey, emitter);
}

// ---- music ----

// One track makes room for the next: the old one fades out before the new one fades in.
void AudioManager::PlayMusicTrack(const AudioCuePlay& play, std::optional<AudioCueKey>& answer) {
    answer = AudioCueKey::Invalid;
    const std::vector<Clip> clips = play.cue->GetClips();
    if (clips.empty() || clips[0] == _track) return;
    _track = clips[0];
    // Kept because BeginMusic may have to wait for the fade. A further request meanwhile replaces
    // track and cue, so the latest one begins.
    _music = play;
    if (musicSoundEmitter->IsPlaying())
        musicSoundEmitter->FadeOutAudioClip(musicFadeOut);
    else
        BeginMusic();
}

// _track must be cleared before Stop, whose end report calls BeginMusic at once and would start
// the same track again.
void AudioManager::StopMusicTrack(const AudioCueKey&, Ref<AudioCueSO>, std::optional<bool>& answer) {
    answer = musicSoundEmitter->IsPlaying();
    _track = nullptr; // nor does one begin that waits for the last to fade
    if (*answer) musicSoundEmitter->Stop();
}

void AudioManager::BeginMusic() {
    if (!_track) return;
    musicSoundEmitter->FadeInAudioClip(_track, _music.configuration, _music.cue->fadeInDuration);
    musicSoundEmitter->IgnoreListenerPause();
}

// ---- volumes ----

void AudioManager::ChangeVolume(const std::string& parameter, float volume) {
    // 1 gives 0 dB and 0.5 about -6 dB; 0 is raised to 0.0001, hence -80 dB, since the logarithm
    // of 0 is minus infinity. The preferences get the volume as it came.
    SetGroupVolume(parameter, 20 * std::log10(std::max(volume, 0.0001f)));
    preferences().setFloat(parameter, volume);
}

void AudioManager::SetGroupVolume(const std::string& parameter, float decibels) {
    const std::vector<AudioGroup>* groups = audioMixer.find(parameter);
    if (!groups) return logError("The AudioMixer parameter was not found");
    for (AudioGroup group : *groups) ::AudioMixer::instance().setDecibels(group, decibels);
}

} // namespace Jorrin::JorrinFramework::Audio
