// Keeps how far every source has come, by the time of the frames: the same game with speakers, without them and in a
// script. Only sources that can be heard cost any mixing.
#pragma once
#include <array>
#include <memory>
#include <vector>

#include "engine/audio/AudioOutput.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/music/Harmony.h"

class AudioMixer {
public:
    static AudioMixer& instance();

    std::array<float, 7> groupVolumes{1, 1, 1, 1, 1, 1, 1}; // by AudioGroup
    // 0 is full volume; nothing is heard from -80 on.
    void setDecibels(AudioGroup group, float decibels);

    // Without an output nothing is ever heard, and all else is the same.
    void open(AudioOutput::Ears ears);
    void close();
    AudioOutput* output() { return out.get(); }

    // What the music sounds now; the loudest, where several pieces play.
    Harmony harmony() const;
    // The music answers a great moment with this bar of its piece: `reward` or `triumph`. Sounds ask for it by their
    // recipes. One at a time; without music nothing is heard.
    void sting(const std::string& name);
    // How much the player does, from 0 to 1: brings in the music's layers.
    void setBusy(float busy);

    // Once a frame, with the seconds that have passed.
    void update(float seconds);

private:
    friend AudioSource;
    void pause(bool paused);
    void start(AudioSource& source);
    void strike(AudioSource& source);
    void end(AudioSource& source);
    void silence(AudioSource& source);
    void duckMusic(float seconds);
    bool advance(AudioSource& source, float seconds); // false at its end
    VoiceSettings settingsOf(const AudioSource& source) const;
    const AudioSource* music() const;
    float placeOf(const AudioSource& source) const; // seconds, as it is heard
    void makeRoomFor(const AudioSource& source);

    std::vector<AudioSource*> sources; // those that play, the most important first
    std::unique_ptr<AudioOutput> out;
    double now = 0;
    uint32_t playings = 0;
    double stingOver = 0;
    float ducked = 0; // dB by which the music has stepped back
};
