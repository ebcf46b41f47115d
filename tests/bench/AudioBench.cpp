/*
 * Measures the mixing of many sources and the preparation of a piece of music. Both figures give
 * their work to milliseconds, which repeats it and keeps the best time.
 */
#include <thread>

#include "engine/audio/AudioMixer.h"
#include "engine/audio/music/Band.h"
#include "engine/scene/Lifecycle.h"
#include "tests/bench/Bench.h"

namespace {

// Music, 20 sounds at once, and the 30 muted loops of a tower.
FIGURE("a busy second of sound, mixed", 15, "ms") {
    AudioMixer& mixer = AudioMixer::instance();
    mixer.open(AudioOutput::Memory);
    for (int i = 0; i < 51; i++) {
        Ref<AudioSource> source = SceneObject::create("Source")->add<AudioSource>();
        source->clip = AudioClip::load(i == 0 ? "music/yard" : "sounds/jetpack");
        source->loop = true;
        // Source 0 is the music, 1 to 20 are heard, and 21 to 50 are muted.
        source->mute = i > 20;
        source->play();
        while (!mixer.output()->prepare(source->clip)) std::this_thread::yield();
    }
    // Two samples for each step of the rate, one per channel, for a sixtieth of a second.
    std::vector<float> samples(AudioOutput::rate / 60 * 2);
    double time = milliseconds([&] {
        for (int frame = 0; frame < 60; frame++) {
            mixer.update(1 / 60.f);
            mixer.output()->render(samples.data(), AudioOutput::rate / 60);
        }
    });
    Lifecycle::endAll(Lifecycle::sceneRoots());
    mixer.close();
    return time;
}

FIGURE("a piece of music, until it can be heard", 300, "ms") {
    // Reading the score and building the Band count too.
    return milliseconds([] {
        Band band(AudioClip::read("music/yard")->score());
        while (band.prepare()) {
        }
    });
}
} // namespace
