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

// Played once, a second at a time, to hear how loud it is and to write it down softly; then brought to its level in
// place. So the piece never lies in memory but in its final form.
AudioClip::Samples renderMusic(const Score& score) {
    constexpr float headroom = 0.25f;
    ScorePlayer player(score);
    LoudnessMeter meter(2);
    AudioClip::Samples samples(player.length() * 2);
    std::vector<float> part(2 * sampleRate);
    auto forParts = [&](auto&& use) {
        for (size_t start = 0; start < samples.size(); start += part.size())
            use(std::span(samples).subspan(start, std::min(part.size(), samples.size() - start)));
    };
    forParts([&](std::span<int16_t> out) {
        std::span<float> mix = std::span(part).first(out.size());
        player.play(mix);
        meter.add(mix);
        for (size_t i = 0; i < out.size(); i++) out[i] = toSample(mix[i] * headroom);
    });
    float gain = musicLoudness - meter.result().average;
    forParts([&](std::span<int16_t> out) {
        std::span<float> mix = std::span(part).first(out.size());
        for (size_t i = 0; i < out.size(); i++) mix[i] = float(out[i]) / (32767 * headroom);
        applyGain(mix, gain);
        std::ranges::transform(mix, out.begin(), toSample);
    });
    return samples;
}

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
    if (music) return {renderMusic(*music)};
    std::vector<Samples> takes;
    for (int take = 0; take < sound->takes; take++) takes.push_back(renderTake(*sound, uint32_t(take)));
    return takes;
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
