#include <emscripten.h>

#include "engine/audio/AudioMix.h"

EM_JS(void, takeAhead, (double seconds), { AL.QUEUE_LOOKAHEAD = seconds; });

// A page that loads something large has no frames for a while.
const int LiveMusic::partsAhead = 20;

// The browser mixes, and plays it by itself from the first touch on.
void AudioOutput::Mix::open() {
    begin(alcOpenDevice(nullptr), nullptr);
    takeAhead(LiveMusic::partsAhead / 20.0);
}

// Asked once a frame, which is as long as a part of the mix.
bool AudioOutput::hasSpeakers() {
    music.playOn();
    return ++rendered;
}
void AudioOutput::closeSpeakers() {}
void AudioOutput::render(float*, int) {}
