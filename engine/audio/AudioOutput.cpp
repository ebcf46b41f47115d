#include "engine/audio/AudioOutput.h"

#include <AL/al.h>

#include <list>
#include <mutex>

#include "engine/audio/AudioMix.h"
#include "engine/audio/recipe/SoundRenderer.h"
#include "engine/base/Helper.h"
#include "engine/base/Log.h"

void AudioOutput::Mix::begin(ALCdevice* opened, const ALCint* wanted) {
    device = opened;
    if (device) context = alcCreateContext(device, wanted);
    ready = context && alcMakeContextCurrent(context);
    if (ready)
        alDistanceModel(AL_NONE); // the mixer works out distances itself
    else
        logWarning("No sound: OpenAL can't mix on this machine");
}

// A clip's samples inside OpenAL, one buffer for each take.
struct ClipBuffers {
    std::weak_ptr<void> mix; // takes the buffers along when it goes first
    std::vector<ALuint> names;
    std::atomic<bool> ready = false;

    ~ClipBuffers() {
        if (auto living = mix.lock()) alDeleteBuffers(ALsizei(names.size()), names.data());
    }
};

// Opens the mix, which takes a moment, and then makes the samples of clips one after another, beside the game.
struct AudioOutput::Worker {
    struct Order {
        std::shared_ptr<const AudioClip> clip;
        std::shared_ptr<ClipBuffers> buffers;
        std::unique_ptr<ClipMaking> making;
    };
    std::shared_ptr<Mix> mix;
    bool opened = false;
    std::mutex mutex;
    std::list<Order> orders;
    Helper helper{[this] { return makeNext(); }};

    explicit Worker(std::shared_ptr<Mix> mix) : mix(std::move(mix)) {}

    void add(Order order) {
        {
            std::lock_guard lock(mutex);
            // Sounds are made in a moment; music can wait for them.
            if (order.clip->channels() == 1)
                orders.push_front(std::move(order));
            else
                orders.push_back(std::move(order));
        }
        helper.wake();
    }

    bool makeNext() {
        if (!std::exchange(opened, true) && !mix->ready) mix->open();
        std::unique_lock lock(mutex);
        if (!mix->ready || orders.empty()) return false;
        auto order = orders.begin();
        lock.unlock();
        const bool awaited = order->buffers.use_count() > 1;
        if (awaited && !order->making) order->making = std::make_unique<ClipMaking>(*order->clip);
        if (awaited && order->making->next()) return true;
        if (awaited) fill(*order->buffers, *order);
        lock.lock();
        orders.erase(order);
        return true;
    }

    static void fill(ClipBuffers& buffers, const Order& order) {
        const std::vector<AudioClip::Samples>& takes = order.making->takes;
        buffers.names.resize(takes.size());
        alGenBuffers(ALsizei(takes.size()), buffers.names.data());
        ALenum kind = order.clip->channels() == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16;
        for (size_t i = 0; i < takes.size(); i++)
            alBufferData(buffers.names[i], kind, takes[i].data(), ALsizei(takes[i].size() * 2), sampleRate);
        buffers.ready = true;
    }
};

AudioOutput::AudioOutput(Ears ears) : ears(ears), mix(std::make_shared<Mix>()) {
    if (ears == Memory) mix->open();
    worker = std::make_unique<Worker>(mix);
}

AudioOutput::~AudioOutput() {
    closeSpeakers();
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
    return ears == Memory || hasSpeakers();
}

bool AudioOutput::prepare(const std::shared_ptr<AudioClip>& clip) {
    if (!clip->buffers || clip->buffers->mix.lock() != mix) {
        clip->buffers = std::make_shared<ClipBuffers>();
        clip->buffers->mix = mix;
        worker->add({clip, clip->buffers, nullptr});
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
