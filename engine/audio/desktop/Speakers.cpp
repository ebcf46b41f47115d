/*
 * Carries the mix to the speakers, and copes with their coming and going. hasSpeakers() drops a
 * lost device and looks for another every few seconds; openSpeakers() lets SDL call render() on a
 * thread of its own. Each render() mixes one part, counts it and wakes the musician, who refills
 * the music's queues beside it.
 */
#include <SDL.h>
#define AL_ALEXT_PROTOTYPES
#include <AL/alext.h>

#include "engine/audio/AudioMix.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"

namespace {
constexpr int framesAtOnce = 512; // 11 ms: a button must be heard as soon as it is felt
constexpr double secondsBetweenLooks = 3;
} // namespace

// A fifth of a second.
const int LiveMusic::partsAhead = 4;

// OpenAL mixes into memory, SDL carries that to the speakers.
void AudioOutput::Mix::open() {
    // clang-format off
    const ALCint wanted[] = {ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT,
                             ALC_FREQUENCY, rate, ALC_MONO_SOURCES, voiceCount, ALC_HRTF_SOFT, ALC_FALSE,
                             ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0};
    // clang-format on
    begin(alcLoopbackOpenDeviceSOFT(nullptr), wanted);
}

bool AudioOutput::hasSpeakers() {
    if (speakers && SDL_GetAudioDeviceStatus(speakers) == SDL_AUDIO_STOPPED) {
        logInfo("The speakers are gone; the game goes on without sound");
        SDL_CloseAudioDevice(std::exchange(speakers, 0));
        // Nothing of now may be heard when others are plugged in.
        for (size_t i = 0; i < voices.size(); i++)
            if (voices[i].buffers) end(int(i));
    }
    if (!speakers && realTime() >= nextLook) {
        // Set before the attempt, because openSpeakers() may put it off for good.
        nextLook = realTime() + secondsBetweenLooks;
        if (!openSpeakers()) logDebug(format("No speakers: {}", SDL_GetError()));
    }
    return speakers != 0;
}

void AudioOutput::closeSpeakers() {
    if (speakers) SDL_CloseAudioDevice(speakers);
}

bool AudioOutput::openSpeakers() {
    if (!SDL_WasInit(SDL_INIT_AUDIO) && SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) {
        logWarning(format("No sound: {}", SDL_GetError()));
        // Without SDL's audio there is no use in looking again.
        nextLook = INFINITY;
        return false;
    }
    // SDL answers -1 when it can't list the devices, though the default one may still open; only 0
    // means none.
    if (SDL_GetNumAudioDevices(0) == 0) return false;
    SDL_AudioSpec wanted{};
    wanted.freq = rate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = framesAtOnce;
    wanted.userdata = this;
    wanted.callback = [](void* self, Uint8* out, int bytes) {
        // A frame is two floats, 8 bytes: 4096 bytes are 512 frames.
        static_cast<AudioOutput*>(self)->render(reinterpret_cast<float*>(out), bytes / int(2 * sizeof(float)));
    };
    // No changes are allowed, so SDL converts and the callback gets just the format that was asked
    // for. The device opens paused, which leaves time to make the musician before render() looks
    // for him on the other thread.
    speakers = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (!musician) musician = std::make_unique<Helper>([this] { return music.playOn(), false; });
    if (speakers) SDL_PauseAudioDevice(speakers, 0);
    return speakers != 0;
}

void AudioOutput::render(float* stereo, int frames) {
    // Here the caller's thread fills the queues itself, before the mix draws on them.
    if (ears == Memory) music.playOn();
    alcRenderSamplesSOFT(mix->device, stereo, frames);
    ++rendered;
    if (musician) musician->wake();
}
