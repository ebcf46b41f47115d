/*
 * Drives one AudioSource through a play and reports its end. A timer, a finished fade-out and Stop
 * all lead to ReportDone, which raises OnSoundFinishedPlaying. The volume heard is the clip's own
 * times the player's, worked out anew when either changes.
 */
#include "game/toolkit/audio/SoundEmitter.h"

#include "engine/tween/TweenSteps.h"
#include "game/core/audio/AudioManager.h"

namespace Jorrin::JorrinFramework::Audio {

DESCRIBE(SoundEmitter) { OPERATIONS(Stop, Finish, FadeOutAudioClip, IgnoreListenerPause) }

void SoundEmitter::onCreate() {
    _audioSource = get<AudioSource>();
    ::AudioManager::volumeMusic.eventValueChanged.add(this, &SoundEmitter::UpdateVolume);
    ::AudioManager::volumeSound.eventValueChanged.add(this, &SoundEmitter::UpdateVolume);
}

// Whoever has silenced the yard hears nothing here either.
void SoundEmitter::SetVolume(float volume) {
    // Stored without the player's share, so that UpdateVolume can apply a new one: 0.5 with a
    // player volume of 0.4 sounds at 0.2.
    _volume = volume;
    const bool isMusic = _audioSource->group == AudioGroup::Music;
    const float players = (isMusic ? ::AudioManager::volumeMusic : ::AudioManager::volumeSound).value();
    _audioSource->volume = volume * players;
    _audioSource->mute = players <= 0 || (_settings && _settings->mute);
}

void SoundEmitter::Play(Clip clip, Ref<AudioConfigurationSO> settings, bool hasToLoop, vec3 position) {
    _fade.kill();
    _end.kill();
    _settings = settings;
    _audioSource->clip = clip;
    settings->ApplyTo(*_audioSource);
    SetVolume(settings->volume);
    object().setPosition(position);
    _audioSource->loop = hasToLoop;
    _audioSource->play();
    if (hasToLoop)
        _audioSource->setTime(effectRandom.range(0.f, clip->length()));
    else
        _end = delayedCall(clip->length(), [this] { ReportDone(); }).endWith(this);
}

void SoundEmitter::FadeInAudioClip(Clip clip, Ref<AudioConfigurationSO> settings, float duration) {
    Play(clip, settings, true, vec3(0));
    // Play has just set the full volume and killed any older fade, so silence and the new fade
    // must come after it.
    SetVolume(0);
    _fade = tween(numberTo(this, 0, settings->volume, duration, [this](float volume) { SetVolume(volume); }));
}

void SoundEmitter::FadeOutAudioClip(float duration) {
    _fade.kill();
    // Starts from the present volume, so a fade-in cut short at 0.3 sinks from 0.3 without a jump.
    _fade = tween(numberTo(this, _volume, 0, duration, [this](float volume) { SetVolume(volume); }));
    _fade.onComplete([this] { ReportDone(); });
}

void SoundEmitter::Stop() { ReportDone(); }

// A one-shot already has its timer. A loop of 10 seconds that stands at 7 gets one of 3.
void SoundEmitter::Finish() {
    if (!_audioSource->loop) return;
    _audioSource->loop = false;
    _end = delayedCall(_audioSource->clip->length() - _audioSource->time(), [this] { ReportDone(); }).endWith(this);
}

// Nothing of this play may end the next one.
void SoundEmitter::ReportDone() {
    // All of this precedes the event, because a listener may start the next clip on this very
    // emitter, as BeginMusic does.
    _fade.kill();
    _end.kill();
    _audioSource->stop();
    OnSoundFinishedPlaying(this);
}

} // namespace Jorrin::JorrinFramework::Audio
