/*
 * Passes requests for a sound on to the event channel and remembers the key of the last play. That
 * key is what stop and finish refer to, so an earlier play that still sounds can't be reached from
 * here.
 */
#include "game/toolkit/audio/AudioCue.h"

#include "engine/base/Clock.h"

namespace Jorrin::JorrinFramework::Audio {

DESCRIBE(AudioCue) {
    NEEDED(audioCue, audioCueEventChannel, audioConfiguration)
    FIELDS(playOnStart, stopOnDisable, startDelay, followParent)
    OPERATIONS(PlayAudioCue, StopAudioCue, FinishAudioCue)
}

void AudioCue::onFirstFrame() {
    if (playOnStart) callAfter(startDelay, &AudioCue::PlayAudioCue);
}
void AudioCue::onDisable() {
    if (stopOnDisable) StopAudioCue();
}

void AudioCue::PlayAudioCue() {
    const float delay = audioCue->replayDelay;
    // With a delay of 2 and a play at 10, requests before 12 are dropped, not put off. The test
    // for 0 or more lets the first play through.
    if (delay > 0 && _lastPlayTime >= 0 && gameClock.time < _lastPlayTime + delay) return;
    _controlKey = audioCueEventChannel->RaisePlayEvent(audioCue, audioConfiguration, object().position(),
                                                       followParent ? &object() : nullptr);
    _lastPlayTime = gameClock.time;
}

void AudioCue::StopAudioCue() {
    if (_controlKey == AudioCueKey::Invalid) return;
    // False means there is nothing left to stop, so the key is forgotten. After true it stays, and
    // a further request can still name that play.
    if (!audioCueEventChannel->RaiseStopEvent(_controlKey, audioCue)) _controlKey = AudioCueKey::Invalid;
}
void AudioCue::FinishAudioCue() {
    if (_controlKey == AudioCueKey::Invalid) return;
    if (!audioCueEventChannel->RaiseFinishEvent(_controlKey)) _controlKey = AudioCueKey::Invalid;
}

} // namespace Jorrin::JorrinFramework::Audio
