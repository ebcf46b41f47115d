// Sounds as content describes them: what is heard, how it is heard, and the channel on which it is asked for.
//
//   // config/gum/sounds/coin
//   AudioCueSO: { audioClipGroups: [{ audioClips: [sounds/coin] }] }
#pragma once
#include <optional>

#include "engine/audio/AudioSource.h"
#include "engine/scene/Asset.h"

namespace Jorrin::JorrinFramework::Audio {

using Clip = std::shared_ptr<AudioClip>;

ENUM(SequenceMode, Random, RandomNoImmediateRepeat, Sequential)

// One of these clips is heard at a time. Who plays the cue next goes on where the last one was.
struct AudioClipsGroup {
    RECORD(AudioClipsGroup)
    Clip GetNextClip();

    SequenceMode sequenceMode = SequenceMode::RandomNoImmediateRepeat;
    std::vector<Clip> audioClips;

private:
    int _lastClipPlayed = -1;
};

class AudioCueSO : public Asset {
    ASSET(AudioCueSO, Asset)
public:
    std::vector<Clip> GetClips(); // the next one of each group: they sound together

    bool looping = false;
    bool fadeIn = false, fadeOut = false; // a cue that fades in goes on without end, in the world's middle
    float fadeInDuration = 0, fadeOutDuration = 0;
    float replayDelay = 0; // seconds that an AudioCue waits at least before it plays it again

private:
    std::vector<AudioClipsGroup> _audioClipGroups;
};

ENUM(PriorityLevel, Highest = 0, High = 64, Standard = 128, Low = 194, VeryLow = 256)

class AudioConfigurationSO : public Asset {
    ASSET(AudioConfigurationSO, Asset)
public:
    void ApplyTo(AudioSource& source) const;            // all but the volume, which may be fading
    int Priority() const { return int(priorityLevel); } // the lower, the more important

    AudioGroup outputAudioMixerGroup = AudioGroup::None;
    PriorityLevel priorityLevel = PriorityLevel::Standard;
    bool mute = false;
    float volume = 1, pitch = 1;
    float panStereo = 0;    // -1: left, 1: right
    float spatialBlend = 1; // 0: the same everywhere, 1: from its place
    RollOff rollOffMode = RollOff::Logarithmic;
    float minDistance = 0.1f, maxDistance = 50; // metres
    bool ignoreListenerPause = false, ignoreListenerVolume = false;

    // Given, and not called by the game yet
    void SetPriority(int priority) { priorityLevel = PriorityLevel(priority); }
};

// Names one play of a cue, for as long as it sounds.
struct AudioCueKey {
    static const AudioCueKey Invalid;
    static AudioCueKey Create(Ref<AudioCueSO> cue);

    bool operator==(const AudioCueKey& other) const {
        return _value == other._value && _audioCue.handle() == other._audioCue.handle();
    }
    bool operator<(const AudioCueKey& other) const { return _value < other._value; } // no two plays share their text

private:
    std::string _value;
    Ref<AudioCueSO> _audioCue;
};

struct AudioCuePlay {
    Ref<AudioCueSO> cue;
    Ref<AudioConfigurationSO> configuration;
    vec3 position{0};
    Ref<SceneObject> parent; // the sound moves along with it
};

// Whoever listens to a request answers through its last argument. The last answer counts; without any, nobody is there
// to play sounds.
class AudioCueEventChannelSO : public Asset {
    ASSET(AudioCueEventChannelSO, Asset)
public:
    AudioCueKey RaisePlayEvent(Ref<AudioCueSO> cue, Ref<AudioConfigurationSO> configuration, vec3 position,
                               Ref<SceneObject> parent = nullptr);
    bool RaiseStopEvent(const AudioCueKey& key, Ref<AudioCueSO> cue); // false: that play is over, or unknown
    bool RaiseFinishEvent(const AudioCueKey& key);

    using AudioCuePlayAction = Event<const AudioCuePlay&, std::optional<AudioCueKey>&>;
    using AudioCueStopAction = Event<const AudioCueKey&, Ref<AudioCueSO>, std::optional<bool>&>;
    using AudioCueFinishAction = Event<const AudioCueKey&, std::optional<bool>&>;
    AudioCuePlayAction OnAudioCuePlayRequested;
    AudioCueStopAction OnAudioCueStopRequested;
    AudioCueFinishAction OnAudioCueFinishRequested;
};

} // namespace Jorrin::JorrinFramework::Audio
