#include "engine/audio/AudioOutput.h"

#include <SDL.h>
#define AL_ALEXT_PROTOTYPES
#include <AL/alext.h>

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/audio/recipe/SoundRenderer.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"

namespace {

constexpr size_t voiceCount = 128;
constexpr int framesAtOnce = 512; // 11 ms: a button must be heard as soon as it is felt
constexpr double secondsBetweenLooks = 3;

} // namespace

// The device that mixes into memory.
struct AudioOutput::Mix {
    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;
    std::atomic<bool> ready = false;

    void open() {
        // clang-format off
        const ALCint wanted[] = {ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT,
                                 ALC_FREQUENCY, rate, ALC_MONO_SOURCES, ALCint(voiceCount), ALC_HRTF_SOFT, ALC_FALSE,
                                 ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0};
        // clang-format on
        device = alcLoopbackOpenDeviceSOFT(nullptr);
        if (device) context = alcCreateContext(device, wanted);
        ready = context && alcMakeContextCurrent(context);
        if (ready)
            alDistanceModel(AL_NONE); // the mixer works out distances itself
        else
            logWarning("No sound: OpenAL can't mix on this machine");
    }
    ~Mix() {
        alcMakeContextCurrent(nullptr);
        if (context) alcDestroyContext(context);
        if (device) alcCloseDevice(device);
    }
};

// A clip's samples inside OpenAL, one buffer for each take.
struct ClipBuffers {
    std::weak_ptr<void> mix; // takes the buffers along when it goes first
    std::vector<ALuint> names;
    std::atomic<bool> ready = false;

    ~ClipBuffers() {
        if (auto living = mix.lock()) alDeleteBuffers(ALsizei(names.size()), names.data());
    }
};

// Opens the mix, which takes a moment, and then makes the samples of clips one after another; in a thread of its own.
struct AudioOutput::Worker {
    struct Order {
        std::shared_ptr<const AudioClip> clip;
        std::shared_ptr<ClipBuffers> buffers;
    };
    std::shared_ptr<Mix> mix;
    std::mutex mutex;
    std::condition_variable changed;
    std::deque<Order> orders;
    bool stopping = false;
    std::thread thread{[this] { run(); }};

    explicit Worker(std::shared_ptr<Mix> mix) : mix(std::move(mix)) {}
    ~Worker() {
        {
            std::lock_guard lock(mutex);
            stopping = true;
        }
        changed.notify_one();
        thread.join();
    }

    void add(Order order) {
        {
            std::lock_guard lock(mutex);
            // Sounds are made in a moment; music can wait for them.
            if (order.clip->channels() == 1)
                orders.push_front(std::move(order));
            else
                orders.push_back(std::move(order));
        }
        changed.notify_one();
    }

    void run() {
        if (!mix->ready) mix->open();
        while (mix->ready) {
            std::unique_lock lock(mutex);
            changed.wait(lock, [this] { return stopping || !orders.empty(); });
            if (stopping) return;
            Order order = std::move(orders.front());
            orders.pop_front();
            lock.unlock();
            if (order.buffers.use_count() > 1) make(order); // somebody still waits for them
        }
    }

    static void make(const Order& order) {
        std::vector<AudioClip::Samples> takes = order.clip->render();
        order.buffers->names.resize(takes.size());
        alGenBuffers(ALsizei(takes.size()), order.buffers->names.data());
        ALenum kind = order.clip->channels() == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16;
        for (size_t i = 0; i < takes.size(); i++)
            alBufferData(order.buffers->names[i], kind, takes[i].data(), ALsizei(takes[i].size() * 2), sampleRate);
        order.buffers->ready = true;
    }
};

AudioOutput::AudioOutput(Ears ears) : ears(ears), mix(std::make_shared<Mix>()) {
    if (ears == Memory) mix->open();
    worker = std::make_unique<Worker>(mix);
}

AudioOutput::~AudioOutput() {
    if (speakers) SDL_CloseAudioDevice(speakers);
    worker.reset();
    for (Voice& voice : voices) alDeleteSources(1, &voice.source);
}

void AudioOutput::makeVoices() {
    voices.resize(voiceCount);
    for (Voice& voice : voices) {
        alGenSources(1, &voice.source);
        alSourcei(voice.source, AL_SOURCE_RELATIVE, AL_TRUE);
    }
}

bool AudioOutput::connect() {
    if (!mix->ready) return false;
    if (voices.empty()) makeVoices();
    if (ears == Memory) return true;
    if (speakers && SDL_GetAudioDeviceStatus(speakers) == SDL_AUDIO_STOPPED) {
        logInfo("The speakers are gone; the game goes on without sound");
        SDL_CloseAudioDevice(std::exchange(speakers, 0));
        // Nothing of now may be heard when others are plugged in.
        for (size_t i = 0; i < voices.size(); i++)
            if (voices[i].buffers) end(int(i));
    }
    if (!speakers && realTime() >= nextLook) {
        nextLook = realTime() + secondsBetweenLooks;
        if (!openSpeakers()) logDebug(format("No speakers: {}", SDL_GetError()));
    }
    return speakers != 0;
}

bool AudioOutput::openSpeakers() {
    if (!SDL_WasInit(SDL_INIT_AUDIO) && SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) {
        logWarning(format("No sound: {}", SDL_GetError()));
        nextLook = INFINITY;
        return false;
    }
    if (SDL_GetNumAudioDevices(0) == 0) return false;
    SDL_AudioSpec wanted{};
    wanted.freq = rate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = framesAtOnce;
    wanted.userdata = this;
    wanted.callback = [](void* self, Uint8* out, int bytes) {
        static_cast<AudioOutput*>(self)->render(reinterpret_cast<float*>(out), bytes / int(2 * sizeof(float)));
    };
    speakers = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (speakers) SDL_PauseAudioDevice(speakers, 0);
    return speakers != 0;
}

void AudioOutput::render(float* stereo, int frames) {
    alcRenderSamplesSOFT(mix->device, stereo, frames);
    ++rendered;
}

bool AudioOutput::prepare(const std::shared_ptr<AudioClip>& clip) {
    if (!clip->buffers || clip->buffers->mix.lock() != mix) {
        clip->buffers = std::make_shared<ClipBuffers>();
        clip->buffers->mix = mix;
        worker->add({clip, clip->buffers});
    }
    return clip->buffers->ready;
}

int AudioOutput::begin(const AudioClip& clip, size_t take, float offset, const VoiceSettings& settings) {
    auto free = std::find_if(voices.begin(), voices.end(), [](const Voice& voice) { return !voice.buffers; });
    if (free == voices.end()) return -1;
    int number = int(free - voices.begin());
    free->buffers = clip.buffers;
    alSourcei(free->source, AL_BUFFER, ALint(clip.buffers->names[take]));
    alSourcef(free->source, AL_SEC_OFFSET, offset);
    // What is under way comes in softly; what is struck must not.
    bool underWay = offset > 0 || (clip.recipe() && clip.recipe()->loop > 0);
    free->state = underWay ? Voice::FadingIn : Voice::Held;
    set(number, settings);
    alSourcePlay(free->source);
    return number;
}

void AudioOutput::set(int number, const VoiceSettings& settings) {
    Voice& voice = voices[size_t(number)];
    voice.gain = settings.gain;
    alSourcef(voice.source, AL_GAIN, voice.state == Voice::FadingIn ? 0 : settings.gain);
    alSourcef(voice.source, AL_PITCH, settings.pitch);
    alSourcei(voice.source, AL_LOOPING, settings.loop);
    alSource3f(voice.source, AL_POSITION, settings.direction.x, settings.direction.y, -settings.direction.z);
}

float AudioOutput::offset(int voice) const {
    float seconds = 0;
    alGetSourcef(voices[size_t(voice)].source, AL_SEC_OFFSET, &seconds);
    return seconds;
}

void AudioOutput::end(int number) {
    // OpenAL glides to a new gain while it mixes, so the voice only has to wait for that.
    Voice& voice = voices[size_t(number)];
    voice.state = Voice::FadingOut;
    voice.endsAfter = rendered + 2;
    alSourcef(voice.source, AL_GAIN, 0);
}

void AudioOutput::letRing(int number) { voices[size_t(number)].state = Voice::Ringing; }

void AudioOutput::update() {
    for (Voice& voice : voices) {
        if (!voice.buffers) continue;
        if (voice.state == Voice::FadingIn) {
            voice.state = Voice::Held;
            alSourcef(voice.source, AL_GAIN, voice.gain);
        }
        ALint state = AL_PLAYING;
        if (voice.state == Voice::Ringing) alGetSourcei(voice.source, AL_SOURCE_STATE, &state);
        bool faded = voice.state == Voice::FadingOut && rendered >= voice.endsAfter;
        if (!faded && state == AL_PLAYING) continue;
        alSourceStop(voice.source);
        alSourcei(voice.source, AL_BUFFER, 0);
        voice.buffers.reset();
    }
}
