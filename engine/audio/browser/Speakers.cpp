#include "engine/audio/AudioMix.h"

// The browser mixes, and plays it by itself from the first touch on.
void AudioOutput::Mix::open() { begin(alcOpenDevice(nullptr), nullptr); }

// Asked once a frame, which is as long as a part of the mix.
bool AudioOutput::hasSpeakers() { return ++rendered; }
void AudioOutput::closeSpeakers() {}
void AudioOutput::render(float*, int) {}
