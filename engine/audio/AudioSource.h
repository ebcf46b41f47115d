// Plays one clip at a time, everywhere or out of its place in the world.
#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/scene/Component.h"

// The mixer's groups. None goes past the master volume; all others obey it.
ENUM(AudioGroup, None, Master, Music, Interface, Gameplay, Voice, Ambience)

// How a sound in the world fades with its distance: evenly, down to nothing, or as in nature, down to a rest.
ENUM(RollOff, Linear, Logarithmic)

// Disabled it plays on silently, and so it does when it is muted.
class AudioSource : public Component {
    COMPONENT(AudioSource, Component)
public:
    ~AudioSource() override { stop(); }

    std::shared_ptr<AudioClip> clip; // what the next play() plays
    AudioGroup group = AudioGroup::None;
    float volume = 1, pitch = 1;
    bool loop = false, mute = false;
    float pan = 0;                            // -1: left, 1: right
    float spatialBlend = 0;                   // 0: the same everywhere, 1: from its place
    float minDistance = 1, maxDistance = 500; // full volume up to the first, no change from the second on
    RollOff rollOff = RollOff::Linear;
    int priority = 128; // of the next play(): when too many sound at once, higher numbers give way
    bool ignorePause = false, ignoreVolume = false; // the listener's

    void play(); // from the beginning, also when it plays already
    void stop();
    bool isPlaying() const { return playing != nullptr; }
    float time() const { return place; } // seconds into the clip
    void setTime(float seconds);         // while it plays

private:
    friend class AudioMixer;
    std::shared_ptr<AudioClip> playing;
    float place = 0;
    bool struck = false;  // its first frame is over, and the next three are known
    bool dropped = false; // it came too soon after another one, and plays silently
    float ownPitch = 1;   // what the clip itself varies
    size_t take = 0;
    int voice = -1; // in the output; none while it can't be heard
};

// The ears: the main camera has one. Without any, sounds in the world are heard from the world's middle.
class AudioListener : public Component {
    COMPONENT(AudioListener, Component)
public:
    static bool paused; // every source stands still
    static float volume;
    static Ref<AudioListener> current();

private:
    void onEnable() override;
    void onDisable() override;
};
