/*
 * Chooses the clips of a cue, copies settings to audio sources and carries requests from those who
 * want a sound to whoever plays it. A request goes out as an event with an empty optional that a
 * listener fills before the call returns. An optional still empty afterwards shows that nobody
 * listens, which is logged as a warning and answered like a failure.
 */
#include "game/toolkit/audio/AudioCueSO.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/tween/TweenSteps.h"

namespace Jorrin::JorrinFramework::Audio {

DESCRIBE(AudioClipsGroup) {
    NEEDED(audioClips)
    FIELDS(sequenceMode)
}
DESCRIBE(AudioCueSO) {
    NEEDED(_audioClipGroups)
    FIELDS(looping, fadeIn, fadeInDuration, fadeOut, fadeOutDuration, replayDelay)
}
DESCRIBE(AudioConfigurationSO) {
    FIELDS(outputAudioMixerGroup, priorityLevel, mute, volume, pitch, panStereo, spatialBlend, rollOffMode)
    FIELDS(minDistance, maxDistance, ignoreListenerPause, ignoreListenerVolume)
    // Sounds here have no echo and no Doppler effect.
    d.ignored("reverbZoneMix", "spread", "dopplerLevel", "bypassEffects", "bypassListenerEffects", "bypassReverbZones");
}
DESCRIBE(AudioCueEventChannelSO) {}

Clip AudioClipsGroup::GetNextClip() {
    const int count = int(audioClips.size());
    // An empty group gives null, which GetClips leaves out; a single clip needs no choice, and the
    // random draw below needs at least two.
    if (count < 2) return count ? audioClips[0] : nullptr;
    const bool first = _lastClipPlayed < 0;
    // From -1 the first step leads to 0, so a sequence starts with its first clip and starts over
    // after the last.
    if (sequenceMode == SequenceMode::Sequential)
        _lastClipPlayed = (_lastClipPlayed + 1) % count;
    else if (sequenceMode == SequenceMode::Random || first)
        _lastClipPlayed = effectRandom.range(0, count);
    else // one of the others
        _lastClipPlayed = (_lastClipPlayed + 1 + effectRandom.range(0, count - 1)) % count;
    return audioClips[size_t(_lastClipPlayed)];
}

std::vector<Clip> AudioCueSO::GetClips() {
    std::vector<Clip> clips;
    // By reference, as GetNextClip notes in the group which clip it gave; with a copy that would
    // be lost.
    for (AudioClipsGroup& group : _audioClipGroups)
        if (Clip clip = group.GetNextClip()) clips.push_back(clip);
    return clips;
}

// Looping isn't set here, as it belongs to the cue; `mute` is left to the caller like the volume.
void AudioConfigurationSO::ApplyTo(AudioSource& source) const {
    source.group = outputAudioMixerGroup;
    source.priority = Priority();
    source.pitch = pitch;
    source.pan = panStereo;
    source.spatialBlend = spatialBlend;
    source.rollOff = rollOffMode;
    source.minDistance = minDistance;
    source.maxDistance = maxDistance;
    source.ignorePause = ignoreListenerPause;
    source.ignoreVolume = ignoreListenerVolume;
}

// Has an empty text and no cue, the same as a key made by default, so a component that hasn't
// played anything yet holds a key equal to it.
const AudioCueKey AudioCueKey::Invalid;
AudioCueKey AudioCueKey::Create(Ref<AudioCueSO> cue) {
    AudioCueKey key;
    // A new text for each play, so two plays of the same cue have different keys.
    key._value = Guid::create().text();
    key._audioCue = cue;
    return key;
}

static void warnNobodyPickedUp(const std::string& request) {
    logWarning(format("An AudioCue {}, but nobody picked it up. Check why there is no AudioManager already loaded, and "
                      "make sure it's listening on this AudioCue Event channel.",
                      request));
}

AudioCueKey AudioCueEventChannelSO::RaisePlayEvent(Ref<AudioCueSO> cue, Ref<AudioConfigurationSO> configuration,
                                                   vec3 position, Ref<SceneObject> parent) {
    std::optional<AudioCueKey> key;
    // The key is read right after this call, so a listener must answer at once; one that answers
    // later is too late.
    OnAudioCuePlayRequested({cue, configuration, position, parent}, key);
    if (!key) warnNobodyPickedUp(format("play event was requested  for {}", cue ? cue->label() : ""));
    // Without a listener the caller gets Invalid, which AudioCue takes as nothing to stop.
    return key.value_or(AudioCueKey::Invalid);
}
bool AudioCueEventChannelSO::RaiseStopEvent(const AudioCueKey& key, Ref<AudioCueSO> cue) {
    // Three outcomes: true, false from a listener that has no such play, and no answer at all. The
    // last two both return false, but only the last is worth a warning.
    std::optional<bool> handled;
    OnAudioCueStopRequested(key, cue, handled);
    if (!handled) warnNobodyPickedUp("stop event was requested");
    return handled.value_or(false);
}
bool AudioCueEventChannelSO::RaiseFinishEvent(const AudioCueKey& key) {
    // Works as in RaiseStopEvent, but the listeners get the key alone, without the cue.
    std::optional<bool> handled;
    OnAudioCueFinishRequested(key, handled);
    if (!handled) warnNobodyPickedUp("finish event was requested");
    return handled.value_or(false);
}

} // namespace Jorrin::JorrinFramework::Audio
