/*
 * Once a frame, update() lets the output free finished voices, moves the clock on, ducks the music
 * and goes through the playing sources by priority. A source is struck in its first unpaused
 * frame, where its take, pitch and sting are chosen; settingsOf() works out its gain afresh each
 * time. Audible sources get or keep a voice of the output, the others lose theirs. As their place
 * counts on without a voice, they can come back further along.
 */
#include "engine/audio/AudioMixer.h"

#include "engine/audio/music/Score.h"
#include "engine/audio/recipe/SoundRenderer.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/Application.h"
#include "engine/scene/Frame.h"

namespace {

constexpr float inaudible = 0.001f;
constexpr double quickSuccession = 0.6; // seconds

// Zero, negative and NaN pitches all become 0.05, so a source still moves on towards its end.
float usablePitch(float pitch) { return pitch > 0.05f ? std::min(pitch, 8.f) : 0.05f; }

// Last in the frame, when everything stands where it will be drawn.
const Frame::Part part(Phase::FrameEnd, [] { AudioMixer::instance().update(gameClock.unscaledDeltaTime); });

} // namespace

AudioMixer& AudioMixer::instance() {
    static AudioMixer mixer;
    return mixer;
}

void AudioMixer::open(AudioOutput::Ears ears) {
    close();
    out = std::make_unique<AudioOutput>(ears);
    // No frame may come while the game is in the background, so its sounds stop here.
    Application::paused.add(this, &AudioMixer::pause);
}

void AudioMixer::close() {
    // The numbers belong to the output that goes; the sources themselves play on without a voice.
    for (AudioSource* source : sources) source->voice = -1;
    Application::paused.remove(this, &AudioMixer::pause);
    out.reset();
}

void AudioMixer::setDecibels(AudioGroup group, float decibels) {
    groupVolumes[size_t(group)] = decibels <= -80 ? 0 : std::pow(10.f, decibels / 20);
}

// hush() ends the voices that no source holds any more; the update by no time silences the others
// while the application is paused.
void AudioMixer::pause(bool) {
    if (out) out->hush();
    update(0);
}

void AudioMixer::start(AudioSource& source) {
    source.playing = source.clip;
    source.place = 0;
    source.take = 0;
    source.ownPitch = 1;
    source.struck = source.dropped = false;
    // It goes behind its equals, so of two sources with the same priority the older one is served
    // first.
    sources.insert(std::ranges::upper_bound(sources, source.priority, {}, &AudioSource::priority), &source);
}

// At the end of its first frame: by then everybody has said how loud it is to be, and where.
void AudioMixer::strike(AudioSource& source) {
    source.struck = true;
    const SoundRecipe* recipe = source.playing->recipe();
    const float gain = settingsOf(source).gain;
    if (!recipe || !(gain > inaudible)) return;
    auto& last = source.playing->last;
    // With a gap of 0.05, a playing that comes 0.02 seconds after the last is dropped unless it is
    // louder. A dropped source still runs to its end, silently.
    if (now - last.start < recipe->gap && gain <= last.gain) {
        source.dropped = true;
        return;
    }
    SoundChance hand(++playings);
    // Avoids the same take twice in a row, given that index(n) stays below n: with 3 takes and 2
    // as the last, 3 + 0 or 3 + 1 leads to take 0 or 1.
    if (recipe->takes > 1) last.take = (last.take + 1 + hand.index(size_t(recipe->takes) - 1)) % size_t(recipe->takes);
    // Playings less than 0.6 seconds apart climb step by step and start over after the last step;
    // a longer pause goes back to 0.
    if (recipe->steps > 0) last.step = now - last.start < quickSuccession ? (last.step + 1) % recipe->steps : 0;
    last.start = now;
    last.gain = gain;
    source.take = last.take;
    int halfTones = last.step;
    if (recipe->sings >= 0) halfTones = harmony().fit(recipe->sings, last.step) - recipe->sings;
    if (recipe->chord >= 0) halfTones = harmony().fitMajor(recipe->chord) - recipe->chord;
    // 12 half tones double the pitch, and 7 make it about 1.5 times as high.
    source.ownPitch = (1 + recipe->vary * hand.next()) * std::exp2(float(halfTones) / 12);
    if (!recipe->sting.empty()) sting(recipe->sting);
}

void AudioMixer::end(AudioSource& source) {
    if (source.playing->score()) {
        // A leaving voice has its own hold on the buffers, so the music can fade out although the
        // clip lets go of them below.
        if (source.voice >= 0) out->leave(std::exchange(source.voice, -1));
        // The sounds of a piece take some megabytes; they are made again when somebody returns to its place.
        source.playing->buffers.reset();
    }
    silence(source);
    source.playing.reset();
    std::erase(sources, &source);
}

void AudioMixer::silence(AudioSource& source) {
    if (source.voice < 0) return;
    // The output knows best how far an endless sound has come; it goes on from there.
    if (source.loop) source.place = out->offset(source.voice);
    out->end(std::exchange(source.voice, -1));
}

VoiceSettings AudioMixer::settingsOf(const AudioSource& source) const {
    VoiceSettings settings;
    settings.pitch = usablePitch(source.pitch * source.ownPitch);
    settings.loop = source.loop;
    if (source.mute || source.dropped || !source.running()) return settings;
    settings.gain =
        source.volume * (source.ignoreVolume ? 1 : AudioListener::volume) * groupVolumes[size_t(source.group)];
    // Master is left out here so that its volume isn't applied to it twice.
    if (source.group != AudioGroup::None && source.group != AudioGroup::Master)
        settings.gain *= groupVolumes[size_t(AudioGroup::Master)];
    if (source.group == AudioGroup::Music) settings.gain *= decibels(-ducked);
    settings.gain /= std::sqrt(source.ownPitch); // the higher it climbs, the keener ears are
    settings.direction = vec3(source.pan, 0, 1 - std::abs(source.pan));
    if (source.spatialBlend > 0) {
        vec3 way = source.object().position();
        if (auto listener = AudioListener::current()) way = listener->object().toLocal(way);
        float distance = glm::length(way), near = std::max(source.minDistance, 0.01f);
        // With minDistance 2 and maxDistance 10, a distance of 4 gives 0.5 logarithmically and
        // 0.75 linearly. From 10 on the first stays at 0.2, and the second is 0.
        float level = source.rollOff == RollOff::Logarithmic
                          ? near / std::clamp(distance, near, std::max(source.maxDistance, near))
                          : 1 - clamp01((distance - near) / std::max(source.maxDistance - near, 0.01f));
        settings.gain *= lerp(1, level, source.spatialBlend);
        // Close to the ear there is no side: a sound that passes through the listener doesn't jump.
        settings.direction = lerp(settings.direction, normalized(way), source.spatialBlend * clamp01(distance / near));
    }
    return settings;
}

const AudioSource* AudioMixer::music() const {
    const AudioSource* result = nullptr;
    float loudest = inaudible;
    for (const AudioSource* source : sources) {
        const float gain = source->playing->score() ? settingsOf(*source).gain : 0;
        if (gain > loudest) loudest = gain, result = source;
    }
    return result;
}

float AudioMixer::placeOf(const AudioSource& source) const {
    return source.voice >= 0 ? out->offset(source.voice) : source.place;
}

Harmony AudioMixer::harmony() const {
    const AudioSource* source = music();
    if (!source) return {};
    const Score& score = *source->playing->score();
    return score.harmonyAt(placeOf(*source) * score.tempo / 60);
}

void AudioMixer::sting(const std::string& name) {
    constexpr float first = 0.4f; // seconds for the sound that it answers
    const AudioSource* source = music();
    if (!source || source->voice < 0 || now < stingOver) return;
    const Score& score = *source->playing->score();
    // Picks the first beat that is at least 0.4 seconds away: 10 seconds into a piece at 120 beats
    // a minute, 10.4 * 2 = 20.8 rounds up to beat 21, half a second ahead.
    const float heard = placeOf(*source), beat = std::ceil((heard + first) * score.tempo / 60);
    std::vector<ScoreNote> notes = score.stingAt(beat, name);
    if (notes.empty()) return logError(format("'{}' has no sting '{}'", source->playing->name(), name));
    VoiceSettings settings = settingsOf(*source);
    settings.gain *= decibels(ducked); // it is what the rest gives way to
    out->add(source->voice, std::move(notes), score.timeOf(beat) - heard, settings);
    // At 120 beats a minute and four to the bar, other stings are refused for 2.4 seconds, and
    // duckMusic() holds the piece back as long.
    stingOver = now + first + score.timeOf(float(score.beatsPerBar));
}

void AudioMixer::setBusy(float busy) {
    if (out) out->music.busy = busy;
}

void AudioMixer::makeRoomFor(const AudioSource& source) {
    // The search starts at the back, with the least important. The voice it frees has to fade
    // first, so the source tries again in later frames.
    auto least = std::ranges::find_if(sources.rbegin(), sources.rend(), [](auto* other) { return other->voice >= 0; });
    if (least != sources.rend() && (*least)->priority > source.priority) silence(**least);
}

bool AudioMixer::advance(AudioSource& source, float seconds) {
    float length = source.playing->length();
    source.place += seconds * usablePitch(source.pitch * source.ownPitch);
    if (source.place < length) return true;
    // A loop of 10 seconds that has come to 10.3 goes on at 0.3.
    if (source.loop) source.place = std::fmod(source.place, length);
    return source.loop;
}

// At once, and gently back while the sound fades.
void AudioMixer::duckMusic(float seconds) {
    constexpr float away = 0.05f, back = 0.5f; // seconds
    constexpr float forSting = 5;              // dB
    float wanted = now < stingOver ? forSting : 0;
    for (const AudioSource* source : sources) {
        const SoundRecipe* recipe = source->playing->recipe();
        // A sound pushes the music back during its first half, and a quiet one does so less: 6 dB
        // at a gain of 0.5 ask for 3.
        if (recipe && recipe->ducks > wanted && source->place < source->playing->length() / 2)
            wanted = std::max(wanted, recipe->ducks * std::min(settingsOf(*source).gain, 1.f));
    }
    // The exponential keeps the glide the same at different frame rates; when no time has passed,
    // `ducked` stays as it is.
    ducked = lerp(wanted, ducked, std::exp(-seconds / (wanted > ducked ? away : back)));
}

void AudioMixer::update(float seconds) {
    if (out) out->update();
    bool heard = out && out->connect();
    if (!Application::isPaused()) now += seconds;
    duckMusic(seconds);
    for (size_t i = 0; i < sources.size(); i++) {
        AudioSource& source = *sources[i];
        // Buttons and popups are heard while the game is paused.
        bool held = AudioListener::paused && source.group != AudioGroup::Interface && !source.ignorePause;
        bool paused = held || Application::isPaused();
        if (!paused && !source.struck) strike(source);
        VoiceSettings settings = settingsOf(source);
        if (paused || !heard || !(settings.gain > inaudible))
            silence(source);
        else if (!out->prepare(source.playing))
            continue; // it begins when it can be heard
        else if (source.voice >= 0)
            out->set(source.voice, settings);
        else if (source.voice = out->begin(*source.playing, source.take, source.place, settings); source.voice < 0)
            makeRoomFor(source);

        if (paused || advance(source, seconds)) continue;
        // This comes before end(), which would otherwise cut off what still sounds of the source.
        if (source.voice >= 0) out->letRing(std::exchange(source.voice, -1));
        end(source);
        // end() has moved the next source to this index. At 0 the unsigned index wraps round, and
        // i++ brings it back to 0.
        --i;
    }
}
