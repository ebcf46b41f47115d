// The device of OpenAL that mixes all voices.
#pragma once
#include <AL/alc.h>
#include <atomic>

#include "engine/audio/AudioOutput.h"

// Holds the OpenAL device and context. On destruction the context is unset, then destroyed, and
// the device comes last, since it can't close while a context exists.
struct AudioOutput::Mix {
    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;
    std::atomic<bool> ready = false;

    void open();
    void begin(ALCdevice* opened, const ALCint* wanted);
    ~Mix() {
        alcMakeContextCurrent(nullptr);
        if (context) alcDestroyContext(context);
        if (device) alcCloseDevice(device);
    }
};
