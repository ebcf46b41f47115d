/*
 * Makes every sound that a score needs, in small steps. The constructor notes which instruments
 * play which notes and for how long; each prepare() then measures an instrument, makes one take,
 * or, when all are there, plays a second of the piece to find its gain. Sounds and levels are
 * complete only once prepare() has returned false.
 */
#include "engine/audio/music/Band.h"

#include "engine/audio/Loudness.h"
#include "engine/audio/music/ScorePlayer.h"
#include "engine/audio/recipe/SoundRenderer.h"

// The parameter is empty after the move, hence `this->score`; it is declared before `levels`, so
// it is set by then.
Band::Band(std::shared_ptr<const Score> score) : score(std::move(score)), levels(this->score->instruments.size()) {
    want(this->score->notes);
    for (auto& [chord, notes] : this->score->stings) want(notes);
    // Only now, as the map was empty before and its begin() would have been its end.
    next = parts.begin();
}
// Defined here, where Rehearsal is complete, as its unique_ptr needs.
Band::~Band() = default;

void Band::want(const std::vector<ScoreNote>& notes) {
    for (const ScoreNote& note : notes) {
        const Instrument& instrument = score->instruments[note.instrument];
        float& seconds = parts[{note.instrument, note.note}].seconds;
        // Half as long again, for swing: 2 beats at tempo 120 take 1 s and get 1.5 s.
        const float swung = note.length * 60 / score->tempo * 1.5f;
        seconds = std::max(seconds, instrument.damped < 0 ? longestSound : swung + instrument.damped);
    }
}

bool Band::prepare() {
    if (next == parts.end()) return listen();
    makeNext();
    return true;
}

void Band::makeNext() {
    auto& [key, part] = *next;
    const Instrument& instrument = score->instruments[key.first];
    const SoundRecipe& recipe = *instrument.sound;
    // All are equally loud in the middle of their range, so that levels in scores mean the same.
    if (float& level = levels[key.first]; level == 0) {
        const std::vector<float> middle = renderSound(recipe, noteFrequency(float(instrument.from + 7)), 0);
        level = decibels(-20 - measureLoudness(middle, 1).loudest) * instrument.level;
        return; // enough for one step
    }
    std::vector<float> samples = renderSound(recipe, noteFrequency(float(key.second)), uint32_t(part.takes.size()));
    samples.resize(std::min(samples.size(), size_t(part.seconds * sampleRate)));
    Sound& sound = part.takes.emplace_back();
    for (float sample : samples) sound.level = std::max(sound.level, std::abs(sample));
    // Each take fills the 16 bits, and its level is kept to undo that: with a largest sample of
    // 0.25, 0.125 is stored as 16384. The level starts above 0, so silence doesn't divide by it.
    for (float sample : samples) sound.samples.push_back(int16_t(std::lround(sample / sound.level * 32767)));
    sound.samples.shrink_to_fit();
    if (int(part.takes.size()) == recipe.takes) ++next;
}

struct Band::Rehearsal {
    ScorePlayer player;
    LoudnessMeter meter{2};
    std::vector<float> second = std::vector<float>(2 * sampleRate);
    int seconds = 0;
};

// The first sections are about as loud as the whole piece.
bool Band::listen() {
    constexpr int enough = 60; // seconds
    // The gain doubles as the sign that the rehearsal is over.
    if (gain_ != 0) return false;
    if (!rehearsal) rehearsal = std::make_unique<Rehearsal>(ScorePlayer(*this));
    rehearsal->player.play(rehearsal->second, 1);
    rehearsal->meter.add(rehearsal->second);
    if (++rehearsal->seconds < enough) return true;
    // A piece that averages -30 dB gets 6 dB.
    gain_ = musicLoudness - rehearsal->meter.result().average;
    rehearsal.reset();
    return false;
}

const Band::Sound& Band::sound(size_t instrument, int note, size_t take) const {
    // Throws for a note that is neither in the score nor in its stings.
    return parts.at({instrument, note}).takes[take];
}

size_t Band::bytes() const {
    size_t sum = score->notes.size() * sizeof(ScoreNote);
    for (auto& [key, part] : parts)
        for (const Sound& sound : part.takes) sum += sound.samples.size() * sizeof(int16_t);
    return sum;
}
