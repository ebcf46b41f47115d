/*
 * Passes the starting, stopping and jumping of sources on to the mixer, and keeps the list from
 * which the heard listener is picked. Only `playing` tells whether a source is busy; without it,
 * stopping and jumping do nothing.
 */
#include "engine/audio/AudioSource.h"

#include "engine/audio/AudioMixer.h"

DESCRIBE(AudioSource) {
    FIELDS(clip, group, volume, pitch, loop, mute, pan, spatialBlend, minDistance, maxDistance, rollOff, priority)
    FIELDS(ignorePause)
    OPERATIONS(play, stop, isPlaying, time)
}
DESCRIBE(AudioListener) {}

bool AudioListener::paused = false;
float AudioListener::volume = 1;

static std::vector<Ref<AudioListener>> listeners; // those that run; the newest is heard

void AudioSource::play() {
    stop();
    if (clip) AudioMixer::instance().start(*this);
}

void AudioSource::stop() {
    if (playing) AudioMixer::instance().end(*this);
}

void AudioSource::setTime(float seconds) {
    if (!playing) return;
    AudioMixer::instance().silence(*this); // it is heard again from there
    place = std::clamp(seconds, 0.f, playing->length());
}

Ref<AudioListener> AudioListener::current() { return listeners.empty() ? nullptr : listeners.back(); }

void AudioListener::onEnable() { listeners.emplace_back(this); }

void AudioListener::onDisable() {
    // References that have become empty go as well, so that current() doesn't hand one out as the
    // newest.
    std::erase_if(listeners, [this](auto& listener) { return !listener || listener.get() == this; });
}
