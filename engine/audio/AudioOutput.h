// Makes sources audible: OpenAL mixes them, SDL carries the mix to the speakers. The mix goes on without speakers, so
// that they may come and go.
#pragma once
#include <atomic>
#include <memory>
#include <vector>

#include "engine/audio/AudioClip.h"
#include "engine/audio/LiveMusic.h"
#include "engine/base/Helper.h"
#include "engine/base/Maths.h"

struct VoiceSettings {
    float gain = 0, pitch = 1;
    vec3 direction{0, 0, 1}; // from the listener: x right, y up, z ahead
    bool loop = false;
};

class AudioOutput {
public:
    static constexpr int rate = 48000; // SDL converts when the speakers want another

    // Memory: nothing goes to the speakers, whoever wants to hear the mix calls render().
    enum Ears { Speakers, Memory };
    explicit AudioOutput(Ears ears);
    ~AudioOutput();

    // False while nobody could hear anything. Looks for speakers now and then while there are none.
    bool connect();

    // Asks for a clip's sounds, which are made in the background. True when they are there.
    bool prepare(const std::shared_ptr<AudioClip>& clip);

    LiveMusic music;

    // Begins to sound `offset` seconds into a prepared clip. The voice's number, -1 when all are taken.
    int begin(const AudioClip& clip, size_t take, float offset, const VoiceSettings& settings);
    void set(int voice, const VoiceSettings& settings);
    float offset(int voice); // seconds into the clip
    void end(int voice);     // silent within a frame, without a click
    void leave(int voice);   // gone within a second, also while a scene loads
    void letRing(int voice); // nobody cares any more; it is free again when its clip is over

    // The band that plays a voice's piece plays these as well, in so many seconds.
    void add(int voice, std::vector<ScoreNote> notes, float after, VoiceSettings settings);

    void update(); // once a frame
    void hush();   // ends what sounds without being held

    // The next part of the mix, left and right in turn. SDL calls it; so do checks that have no speakers.
    void render(float* stereo, int frames);

private:
    struct Mix;
    struct Worker;
    struct Voice {
        unsigned source = 0;
        std::shared_ptr<ClipBuffers> buffers; // none = free
        enum { Held, FadingIn, FadingOut, Leaving, Ringing } state = Held;
        float gain = 0;
        int64_t endsAfter = 0; // parts of the mix, while fading out
    };

    static constexpr int voiceCount = 128;
    void makeVoices();
    int take(std::shared_ptr<ClipBuffers> buffers, const VoiceSettings& settings, bool softly); // a free voice
    bool isSounding(const Voice& voice);
    bool hasSpeakers();
    bool openSpeakers();
    void closeSpeakers();

    const Ears ears;
    std::shared_ptr<Mix> mix;
    std::unique_ptr<Worker> worker;
    std::unique_ptr<Helper> musician; // none where music is played within frames
    std::vector<Voice> voices;
    unsigned speakers = 0;             // SDL's number of them; 0 = none
    double nextLook = 0;               // real time
    std::atomic<int64_t> rendered = 0; // parts of the mix
};
