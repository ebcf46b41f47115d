// Five minutes in each minigame as its player hears them: scripted plays (tests/bench/mix), mixed into memory faster
// than they sound. `./bench "mix, dig"` plays one minigame, `MIX_SECONDS=60 ./bench mix` listens to the first minute.
#include <sys/mman.h>

#include <algorithm>
#include <thread>

#include "engine/audio/AudioMixer.h"
#include "engine/audio/Loudness.h"
#include "engine/play/Player.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/scene/World.h"
#include "engine/storage/Files.h"
#include "tests/audio/PhoneSpeaker.h"
#include "tests/bench/Bench.h"

namespace {

struct Minigame {
    std::string name;
    std::string action; // the sounds of what the player does all the time
};

// The game runs in a process of its own; what it hears lies in memory that both see.
struct Heard {
    float loudMoments = INFINITY; // dB, which it passes for a twentieth of the time
    float peak = INFINITY;
    float actions = -INFINITY; // dB above the rest, on a phone: of half of them at least
};

class Listener {
public:
    Listener(std::string action, Heard& heard) : action(std::move(action)), heard(heard) {}

    // Before the mixer has its turn: sounds must be there when they begin, however fast the play runs.
    void prepare() {
        AudioMixer& mixer = AudioMixer::instance();
        if (!mixer.output()) mixer.open(AudioOutput::Memory);
        for (Ref<AudioSource> source : World::findAll<AudioSource>()) {
            if (!source->isPlaying()) continue;
            // The player's own: what others do is softer.
            if (source->time() == 0 && source->volume > 0.5f && source->clip->name().starts_with(action))
                actionsAt.push_back(onPhone.size());
            while (!mixer.output()->prepare(source->clip)) std::this_thread::yield();
        }
    }

    void hear() {
        if (onPhone.size() >= size_t(seconds * 60)) return;
        std::vector<float> samples(AudioOutput::rate / 60 * 2);
        AudioMixer::instance().output()->render(samples.data(), AudioOutput::rate / 60);
        meter.add(samples);
        double energy = 0;
        for (size_t i = 0; i < samples.size(); i += 2) {
            const float value = phone.run((samples[i] + samples[i + 1]) / 2);
            energy += value * value;
        }
        onPhone.push_back(energy);
        if (onPhone.size() % 60 == 0) tell();
    }

private:
    void tell() const {
        heard.loudMoments = meter.levelBelow(0.95f);
        heard.peak = meter.result().peak;
        constexpr size_t reach = 24;          // frames until an action has come to its loudest
        std::vector<double> moments, actions; // energies of a tenth of a second
        for (size_t i = 0; i < onPhone.size(); i++) moments.push_back(momentAt(i));
        for (size_t at : actionsAt)
            if (at + reach < moments.size())
                actions.push_back(
                    *std::max_element(moments.begin() + ptrdiff_t(at), moments.begin() + ptrdiff_t(at + reach)));
        if (!actions.empty()) heard.actions = float(10 * std::log10(middle(actions) / middle(moments)));
    }
    double momentAt(size_t frame) const {
        double energy = 0;
        for (size_t i = frame; i < std::min(frame + 6, onPhone.size()); i++) energy += onPhone[i];
        return energy;
    }
    static double middle(std::vector<double> values) {
        std::ranges::nth_element(values, values.begin() + ptrdiff_t(values.size() / 2));
        return values[values.size() / 2];
    }

    static inline const double seconds = std::atof(getenv("MIX_SECONDS") ? getenv("MIX_SECONDS") : "300");
    const std::string action;
    Heard& heard;
    LoudnessMeter meter{2, AudioOutput::rate};
    PhoneSpeaker phone{AudioOutput::rate};
    std::vector<double> onPhone;   // energy of each frame
    std::vector<size_t> actionsAt; // frames
};

std::unique_ptr<Listener> listener; // while a minigame is played
const Frame::Part before(Phase::FrameEnd, [] { listener ? listener->prepare() : void(); }, -1);
const Frame::Part after(Phase::FrameEnd, [] { listener ? listener->hear() : void(); }, 1);

const Heard& play(const Minigame& minigame) {
    static std::map<std::string, Heard*> all;
    Heard*& heard = all[minigame.name];
    if (heard) return *heard;
    heard = new (mmap(nullptr, sizeof(Heard), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0)) Heard;
    Content::setRoot(applicationFolder() + "/content");
    listener = std::make_unique<Listener>("sounds/" + minigame.action, *heard);
    if (runPlays({applicationFolder() + "/tests/bench/mix/" + minigame.name + ".play"}, "splash", false)) *heard = {};
    listener.reset();
    return *heard;
}

const FigureMaker maker([] {
    static const Minigame minigames[] = {
        {"dig", "strikes/"}, {"bomb", "blast"}, {"tower", "ladder_step"}, {"rocket", "take_off"}, {"gum", "chew"}};
    for (const Minigame& minigame : minigames) {
        const std::string name = "mix, " + minigame.name;
        Figure(name + ": loud moments over the music", 6, "dB", false,
               [&] { return play(minigame).loudMoments - musicLoudness; });
        Figure(name + ": peak", -1, "dBFS", false, [&] { return play(minigame).peak; });
        Figure(name + ": what the player does, on a phone", 3, "dB", true, [&] { return play(minigame).actions; });
    }
});

} // namespace
