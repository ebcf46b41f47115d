/*
 * Turns addresses into clips: load() shares one living clip per address, while read() builds a new
 * one from its file, as a score below music/ and as a sound recipe elsewhere. Samples aren't made
 * here at once; render() makes them take by take for whoever prepares the clip to be heard.
 */
#include "engine/audio/AudioClip.h"

#include "engine/audio/AudioMixer.h"
#include "engine/audio/Loudness.h"
#include "engine/audio/music/Score.h"
#include "engine/audio/recipe/SoundRenderer.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/Content.h"

namespace {

// Parts stay known for the whole run. One that has no file isn't noted, so it is looked for again
// the next time.
std::shared_ptr<const SoundRecipe> findPart(std::string_view name) {
    static std::map<std::string, std::shared_ptr<const SoundRecipe>, std::less<>> parts;
    if (auto known = parts.find(name); known != parts.end()) return known->second;
    std::string address = "sounds/parts/" + std::string(name);
    if (!Content::exists(address)) return {};
    // While a part is being read it counts as missing, so that none can contain itself.
    parts[std::string(name)] = {};
    return parts[std::string(name)] = std::make_shared<SoundRecipe>(readSoundRecipe(RecipeFile(address), findPart));
}

const Content::Checker soundChecker("sounds", [](auto& address) { AudioClip::read(address); });
const Content::Checker musicChecker("music", [](auto& address) {
    if (!address.starts_with("music/parts/")) AudioClip::read(address);
});

} // namespace

std::shared_ptr<AudioClip> AudioClip::load(const std::string& address) {
    // Weak pointers let a clip go with its last holder. A missing one leaves an empty entry, so
    // the next call tries, and logs, again.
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

AudioClip::Samples AudioClip::render(size_t take) const {
    std::vector<float> mix = renderSound(*sound, noteFrequency(60), uint32_t(take));
    // Brings the takes to one level: if soundLoudness were -20, a recipe with a loudness of 3 that
    // measures -26 would be raised by 9.
    applyGain(mix, soundLoudness + sound->loudness - measureLoudness(mix, 1).loudest);
    Samples samples(mix.size());
    // Peaks beyond full scale are cut off: 1.2 becomes 32767, while 0.5 becomes 16383.
    std::ranges::transform(mix, samples.begin(),
                           [](float value) { return int16_t(std::clamp(value, -1.f, 1.f) * 32767); });
    return samples;
}

std::vector<AudioClip::Samples> AudioClip::render() const {
    std::vector<Samples> takes;
    while (int(takes.size()) < sound->takes) takes.push_back(render(takes.size()));
    return takes;
}

// None empties the field. A missing address is complained about at its value, and the field keeps
// what it had.
bool Kind<std::shared_ptr<AudioClip>>::read(std::shared_ptr<AudioClip>& f, const Value& v, Reading& r) {
    std::string address = v.asText();
    if (!v.isNone() && !Content::exists(address)) {
        r.complain(v, format("there is no sound '{}'", address) + Content::suggestion(address));
        return false;
    }
    f = v.isNone() ? nullptr : AudioClip::load(address);
    return true;
}
