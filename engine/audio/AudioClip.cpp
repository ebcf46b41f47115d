#include "engine/audio/AudioClip.h"

#include "engine/audio/AudioMixer.h"
#include "engine/audio/Loudness.h"
#include "engine/audio/music/ScorePlayer.h"
#include "engine/audio/recipe/SoundRenderer.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/Content.h"

namespace {

std::shared_ptr<const SoundRecipe> findPart(std::string_view name) {
    static std::map<std::string, std::shared_ptr<const SoundRecipe>, std::less<>> parts;
    if (auto known = parts.find(name); known != parts.end()) return known->second;
    std::string address = "sounds/parts/" + std::string(name);
    if (!Content::exists(address)) return {};
    // While a part is being read it counts as missing, so that none can contain itself.
    parts[std::string(name)] = {};
    return parts[std::string(name)] = std::make_shared<SoundRecipe>(readSoundRecipe(RecipeFile(address), findPart));
}

int16_t toSample(float value) { return int16_t(std::clamp(value, -1.f, 1.f) * 32767); }

AudioClip::Samples renderTake(const SoundRecipe& recipe, uint32_t take) {
    std::vector<float> mix = renderSound(recipe, noteFrequency(60), take);
    applyGain(mix, soundLoudness + recipe.loudness - measureLoudness(mix, 1).loudest);
    AudioClip::Samples samples(mix.size());
    std::ranges::transform(mix, samples.begin(), toSample);
    return samples;
}

const Content::Checker soundChecker("sounds", [](auto& address) { AudioClip::read(address); });
const Content::Checker musicChecker("music", [](auto& address) { AudioClip::read(address); });

} // namespace

std::shared_ptr<AudioClip> AudioClip::load(const std::string& address) {
    static std::map<std::string, std::weak_ptr<AudioClip>> clips;
    std::weak_ptr<AudioClip>& known = clips[address];
    std::shared_ptr<AudioClip> clip = known.lock();
    if (clip) return clip;
    known = clip = read(address);
    // A button must be heard at its first press. Music may take its time, and its samples are large.
    AudioOutput* output = AudioMixer::instance().output();
    if (output && clip && clip->recipe()) output->prepare(clip);
    return clip;
}

std::shared_ptr<AudioClip> AudioClip::read(const std::string& address) {
    if (!Content::exists(address)) {
        logError(format("There is no sound '{}'", address) + Content::suggestion(address));
        return {};
    }
    auto clip = std::make_shared<AudioClip>();
    clip->address = address;
    RecipeFile file(address);
    if (address.starts_with("music/"))
        clip->music = std::make_shared<Score>(readScore(file, findPart));
    else
        clip->sound = std::make_shared<SoundRecipe>(readSoundRecipe(file, findPart));
    return clip;
}

float AudioClip::length() const { return music ? music->length() : sound->length(); }

std::vector<AudioClip::Samples> AudioClip::render() const {
    ClipMaking making(*this);
    while (making.next()) {
    }
    return std::move(making.takes);
}

// A piece of music is played once, a second at a time, to hear how loud it is and to write it down softly; then it is
// brought to its level in place. So it never lies in memory but in its final form.
struct ClipMaking::Music {
    static constexpr float headroom = 0.25f;

    explicit Music(const Score& score) : player(score) {}

    ScorePlayer player;
    LoudnessMeter meter{2};
    std::vector<float> part = std::vector<float>(2 * sampleRate);
    size_t place = 0;
    enum { Instruments, Playing, Levelling } stage = Instruments;

    bool next(AudioClip::Samples& samples) {
        if (stage == Instruments) {
            if (player.addInstrument()) return true;
            samples.resize(player.length() * 2);
            stage = Playing;
        }
        std::span<int16_t> out = std::span(samples).subspan(place, std::min(part.size(), samples.size() - place));
        std::span<float> mix = std::span(part).first(out.size());
        if (stage == Playing) {
            player.play(mix);
            meter.add(mix);
            for (size_t i = 0; i < out.size(); i++) out[i] = toSample(mix[i] * headroom);
        } else {
            for (size_t i = 0; i < out.size(); i++) mix[i] = float(out[i]) / (32767 * headroom);
            applyGain(mix, musicLoudness - meter.result().average);
            std::ranges::transform(mix, out.begin(), toSample);
        }
        place += out.size();
        if (place < samples.size()) return true;
        place = 0;
        return std::exchange(stage, Levelling) == Playing;
    }
};

ClipMaking::ClipMaking(const AudioClip& clip) : clip(clip) {
    if (!clip.score()) return;
    music = std::make_unique<Music>(*clip.score());
    takes.resize(1);
}
ClipMaking::~ClipMaking() = default;

bool ClipMaking::next() {
    if (music) return music->next(takes[0]);
    takes.push_back(renderTake(*clip.recipe(), uint32_t(takes.size())));
    return int(takes.size()) < clip.recipe()->takes;
}

bool Kind<std::shared_ptr<AudioClip>>::read(std::shared_ptr<AudioClip>& f, const Value& v, Reading& r) {
    std::string address = v.asText();
    if (!v.isNone() && !Content::exists(address)) {
        r.complain(v, format("there is no sound '{}'", address) + Content::suggestion(address));
        return false;
    }
    f = v.isNone() ? nullptr : AudioClip::load(address);
    return true;
}
