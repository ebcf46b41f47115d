/*
 * Plays what the mixer decides through a fixed set of OpenAL sources, the voices. prepare() orders
 * what a clip needs from a worker beside the game and tells when it is there; begin() then takes a
 * voice, which set(), end(), leave() and letRing() steer by its number. update() carries the fades
 * on and frees voices that are done. A voice counts as free when it holds no buffers.
 */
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
    if (ready) {
        constexpr float headroom = 0.94f; // many sounds may strike in one moment
        alListenerf(AL_GAIN, headroom);
        alDistanceModel(AL_NONE); // the mixer works out distances itself
    } else
        logWarning("No sound: OpenAL can't mix on this machine");
}

// What a clip needs to be heard: its samples inside OpenAL, one buffer for each take, or the band that plays it.
struct ClipBuffers {
    std::unique_ptr<Band> band;
    std::weak_ptr<void> mix; // takes the buffers along when it goes first
    std::vector<ALuint> names;
    std::atomic<bool> ready = false;

    // Deleting needs the mix, and the lock keeps it from going meanwhile.
    ~ClipBuffers() {
        if (auto living = mix.lock()) alDeleteBuffers(ALsizei(names.size()), names.data());
    }
};

// Opens the mix, which takes a moment, and then makes the sounds of clips one after another, beside the game.
struct AudioOutput::Worker {
    struct Order {
        std::shared_ptr<const AudioClip> clip;
        std::shared_ptr<ClipBuffers> buffers;
    };
    std::shared_ptr<Mix> mix;
    bool opened = false;
    std::mutex mutex;
    std::list<Order> orders;
    // Declared last, so that what makeNext() uses is there before the helper and outlives it.
    Helper helper{[this] { return makeNext(); }};

    explicit Worker(std::shared_ptr<Mix> mix) : mix(std::move(mix)) {}

    void add(Order order) {
        {
            std::lock_guard lock(mutex);
            // One sound is made in a moment; music can wait for it.
            if (order.clip->recipe())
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
        // The list may grow while it is unlocked. That leaves a list iterator valid, and orders
        // are erased nowhere else.
        auto order = orders.begin();
        lock.unlock();
        // A count of 1 means that the order alone still holds the buffers, as when a piece of
        // music has ended meanwhile; then nothing more is made.
        const bool awaited = order->buffers.use_count() > 1;
        // After one part the order stays in the list, so a sound put at the front gets its turn
        // between the parts of a piece.
        if (awaited && !makePart(*order->clip, *order->buffers)) return true;
        order->buffers->ready = awaited;
        lock.lock();
        orders.erase(order);
        return true;
    }

    // True when it was the last one.
    static bool makePart(const AudioClip& clip, ClipBuffers& made) {
        if (clip.score()) {
            if (!made.band) made.band = std::make_unique<Band>(clip.score());
            return !made.band->prepare();
        }
        // The number of buffers made so far is the next take; with 3 takes, the third call returns
        // true.
        const AudioClip::Samples samples = clip.render(made.names.size());
        alGenBuffers(1, &made.names.emplace_back());
        alBufferData(made.names.back(), AL_FORMAT_MONO16, samples.data(), ALsizei(samples.size() * 2), sampleRate);
        return int(made.names.size()) == clip.recipe()->takes;
    }
};

AudioOutput::AudioOutput(Ears ears) : ears(ears), mix(std::make_shared<Mix>()) {
    // For Memory the mix is opened here, so that it needn't wait for the worker.
    if (ears == Memory) mix->open();
    worker = std::make_unique<Worker>(mix);
}

// The order matters: the musician and the worker end before the sources are deleted, and the mix
// is still held while that happens.
AudioOutput::~AudioOutput() {
    closeSpeakers();
    musician.reset();
    worker.reset();
    for (Voice& voice : voices) {
        music.end(voice.source);
        alDeleteSources(1, &voice.source);
    }
}

void AudioOutput::makeVoices() {
    voices.resize(voiceCount);
    for (Voice& voice : voices) {
        alGenSources(1, &voice.source);
        // Positions count from the listener, so set() can pass a direction instead of a place in
        // the world.
        alSourcei(voice.source, AL_SOURCE_RELATIVE, AL_TRUE);
    }
}

bool AudioOutput::connect() {
    if (!mix->ready) return false;
    if (voices.empty()) makeVoices();
    return ears == Memory || hasSpeakers();
}

bool AudioOutput::prepare(const std::shared_ptr<AudioClip>& clip) {
    // Buffers that belong to another mix can't be played in this one, so they are made anew.
    if (!clip->buffers || clip->buffers->mix.lock() != mix) {
        clip->buffers = std::make_shared<ClipBuffers>();
        clip->buffers->mix = mix;
        worker->add({clip, clip->buffers});
    }
    return clip->buffers->ready;
}

int AudioOutput::take(std::shared_ptr<ClipBuffers> buffers, const VoiceSettings& settings, bool softly) {
    auto free = std::find_if(voices.begin(), voices.end(), [](const Voice& voice) { return !voice.buffers; });
    if (free == voices.end()) return -1;
    int number = int(free - voices.begin());
    // This marks the voice as taken, and keeps the buffers alive if the clip drops them.
    free->buffers = std::move(buffers);
    // The state has to be there before set(), which keeps a voice that is fading in at gain 0.
    free->state = softly ? Voice::FadingIn : Voice::Held;
    set(number, settings);
    return number;
}

int AudioOutput::begin(const AudioClip& clip, size_t take, float offset, const VoiceSettings& settings) {
    // What is under way comes in softly; what is struck must not.
    const int number = this->take(clip.buffers, settings, offset > 0 || (clip.recipe() && clip.recipe()->loop > 0));
    if (number < 0) return number;
    const unsigned source = voices[size_t(number)].source;
    if (const Band* band = clip.buffers->band.get()) {
        alSourcei(source, AL_LOOPING, AL_FALSE); // the player begins again by himself
        music.begin(source, ScorePlayer(*band, offset));
        return number;
    }
    alSourcei(source, AL_BUFFER, ALint(clip.buffers->names[take]));
    alSourcef(source, AL_SEC_OFFSET, offset);
    alSourcePlay(source);
    return number;
}

// Plays the notes with the band of a voice that already sounds. Nobody keeps the number of the new
// voice, so it rings until update() frees it. When no voice is free, the notes are left out.
void AudioOutput::add(int voice, std::vector<ScoreNote> notes, float after, VoiceSettings settings) {
    settings.loop = false;
    const int number = take(voices[size_t(voice)].buffers, settings, false);
    if (number < 0) return;
    const Voice& added = voices[size_t(number)];
    music.begin(added.source, ScorePlayer(*added.buffers->band, std::move(notes), after));
    letRing(number);
}

void AudioOutput::set(int number, const VoiceSettings& settings) {
    Voice& voice = voices[size_t(number)];
    voice.gain = settings.gain;
    // The wanted gain is kept in voice.gain, from where the next update() brings it in.
    alSourcef(voice.source, AL_GAIN, voice.state == Voice::FadingIn ? 0 : settings.gain);
    alSourcef(voice.source, AL_PITCH, settings.pitch);
    if (!voice.buffers->band) alSourcei(voice.source, AL_LOOPING, settings.loop);
    // OpenAL looks along negative z, while in `direction` ahead is positive z.
    alSource3f(voice.source, AL_POSITION, settings.direction.x, settings.direction.y, -settings.direction.z);
}

float AudioOutput::offset(int voice) {
    if (voices[size_t(voice)].buffers->band) return music.place(voices[size_t(voice)].source);
    float seconds = 0;
    alGetSourcef(voices[size_t(voice)].source, AL_SEC_OFFSET, &seconds);
    return seconds;
}

void AudioOutput::end(int number) {
    // OpenAL glides to a new gain while it mixes, so the voice only has to wait for that.
    Voice& voice = voices[size_t(number)];
    voice.state = Voice::FadingOut;
    // With `rendered` at 7, the voice can be freed once it reaches 9.
    voice.endsAfter = rendered + 2;
    alSourcef(voice.source, AL_GAIN, 0);
}

// update() then lowers the gain by 7% each frame; from 1 it takes 86 frames to fall below 0.002.
void AudioOutput::leave(int number) { voices[size_t(number)].state = Voice::Leaving; }

void AudioOutput::hush() {
    for (size_t i = 0; i < voices.size(); i++)
        if (voices[i].buffers && (voices[i].state == Voice::Leaving || voices[i].state == Voice::Ringing)) end(int(i));
}

void AudioOutput::letRing(int number) { voices[size_t(number)].state = Voice::Ringing; }

bool AudioOutput::isSounding(const Voice& voice) {
    if (voice.buffers->band) return !music.isOver(voice.source);
    // The preset value makes a voice count as sounding if OpenAL gives no answer.
    ALint state = AL_PLAYING;
    alGetSourcei(voice.source, AL_SOURCE_STATE, &state);
    return state == AL_PLAYING;
}

void AudioOutput::update() {
    for (Voice& voice : voices) {
        if (!voice.buffers) continue;
        if (voice.state == Voice::FadingIn) {
            voice.state = Voice::Held;
            alSourcef(voice.source, AL_GAIN, voice.gain);
        }
        if (voice.state == Voice::Leaving) {
            constexpr float keep = 0.93f, inaudible = 0.002f; // of its gain, in each frame
            voice.gain *= keep;
            alSourcef(voice.source, AL_GAIN, voice.gain);
            if (voice.gain < inaudible) end(int(&voice - voices.data()));
        }
        bool faded = voice.state == Voice::FadingOut && rendered >= voice.endsAfter;
        // A Held voice isn't freed even when it has run out, as its number is still with a source.
        if (!faded && (voice.state != Voice::Ringing || isSounding(voice))) continue;
        music.end(voice.source);
        alSourceStop(voice.source);
        // OpenAL doesn't delete a buffer that is attached to a source, so it is detached before
        // the voice lets go of its buffers.
        alSourcei(voice.source, AL_BUFFER, 0);
        voice.buffers.reset();
    }
}
