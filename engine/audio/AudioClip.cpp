#include "engine/audio/AudioClip.h"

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

void append(AudioClip::Samples& samples, std::span<float> mix, float gain) {
    applyGain(mix, gain);
    for (float sample : mix) samples.push_back(int16_t(std::lround(sample * 32767)));
}

// Twice through the piece, a second at a time: to hear how loud it is, and to write it down. So it never lies in memory
// as a whole but in its final form.
AudioClip::Samples renderMusic(const Score& score) {
    ScorePlayer player(score);
    LoudnessMeter meter(2);
    std::vector<float> part;
    auto playAll = [&](auto&& use) {
        for (size_t done = 0; done < player.length(); done += part.size() / 2) {
            part.resize(2 * std::min(player.length() - done, size_t(sampleRate)));
            player.play(part);
            use();
        }
    };
    playAll([&] { meter.add(part); });
    float gain = musicLoudness - meter.result().average;
    AudioClip::Samples samples;
    samples.reserve(player.length() * 2);
    player.restart();
    playAll([&] { append(samples, part, gain); });
    return samples;
}

const Content::Checker soundChecker("sounds", [](auto& address) { AudioClip::read(address); });
const Content::Checker musicChecker("music", [](auto& address) { AudioClip::read(address); });

} // namespace

std::shared_ptr<AudioClip> AudioClip::load(const std::string& address) {
    static std::map<std::string, std::weak_ptr<AudioClip>> clips;
    std::weak_ptr<AudioClip>& known = clips[address];
    std::shared_ptr<AudioClip> clip = known.lock();
    if (!clip) known = clip = read(address);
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
    std::vector<Samples> takes(size_t(sound->takes));
    for (size_t take = 0; take < takes.size(); ++take) {
        std::vector<float> mix = renderSound(*sound, noteFrequency(60), uint32_t(take));
        append(takes[take], mix, soundLoudness + sound->loudness - measureLoudness(mix, 1).loudest);
    }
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
