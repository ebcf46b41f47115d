/*
 * Mixes the notes of a score into stereo blocks, with each call continuing where the last one
 * stopped. `play` starts the notes that fall into the block through `begin`, which turns each into
 * a stroke with its own samples, delay and loudness. `add` then mixes a piece of each stroke and
 * drops those that have ended. Positions count frames, and `next` moves through notes that must be
 * sorted by beat.
 */
#include "engine/audio/music/ScorePlayer.h"

#include "engine/audio/Loudness.h"
#include "engine/audio/recipe/SoundRenderer.h"

namespace {

// Multiplied as double, since a float loses single frames late in a long piece.
int64_t framesOf(float seconds) { return std::lround(double(seconds) * sampleRate); }

// Layers come in one after the other.
float shareOf(int layer, float busy) {
    // At `busy` 0.225 layer 1 has half its loudness and layer 2 is still silent; at 0.6 layer 1 is
    // full and layer 2 has half.
    if (layer == 0) return 1;
    const float from = layer == 1 ? 0.10f : 0.45f, to = layer == 1 ? 0.35f : 0.75f;
    return std::clamp((busy - from) / (to - from), 0.f, 1.f);
}

} // namespace

// `notes` shares ownership of the whole score while pointing at its notes. Notes that began before
// `from` are skipped, even if they would still sound.
ScorePlayer::ScorePlayer(const Band& band, float from)
    : band(&band), notes(band.score, &band.score->notes), isEndless(true), position(framesOf(from)) {
    while (next < notes->size() && band.score->timeOf((*notes)[next].at) < from) next++;
}

// The position starts below 0, which makes the silence before the first note.
ScorePlayer::ScorePlayer(const Band& band, std::vector<ScoreNote> own, float after)
    : band(&band), notes(std::make_shared<std::vector<ScoreNote>>(std::move(own))), isEndless(false),
      position(-framesOf(after)) {}

void ScorePlayer::play(std::span<float> stereo, float busy) {
    const int64_t round = framesOf(band->score->length());
    const auto frames = int64_t(stereo.size() / 2);
    // A block that crosses the end is split there. With 1000 frames in the piece, position 900 and
    // a block of 256, 100 frames end this round and 156 begin the next. The strokes are kept, so
    // last notes ring on into the new round.
    if (isEndless && position + frames > round && position < round) {
        const auto rest = size_t(round - position) * 2;
        play(stereo.first(rest), busy);
        return play(stereo.subspan(rest), busy);
    }
    if (isEndless && position >= round) position -= round, next = 0;

    std::ranges::fill(stereo, 0.f);
    echoing.assign(size_t(frames), 0);
    while (next < notes->size() && framesOf(band->score->timeOf((*notes)[next].at)) < position + frames)
        begin(next++, busy);
    // `add` mixes as well as tests, which works because each stroke is passed to it exactly once.
    std::erase_if(strokes, [&](Stroke& stroke) { return !add(stroke, stereo); });
    for (size_t i = 0; i < echoing.size(); i++) {
        Room::Echo echo = room.run(echoing[i]);
        stereo[i * 2] += echo.left;
        stereo[i * 2 + 1] += echo.right;
    }
    applyGain(stereo, band->gain());
    position += frames;
}

float ScorePlayer::place() const { return float(position) / sampleRate; }

void ScorePlayer::begin(size_t index, float busy) {
    const ScoreNote& note = (*notes)[index];
    const Instrument& instrument = band->score->instruments[note.instrument];
    const float share = shareOf(instrument.layer, busy);
    // `busy` is looked at only when a note begins; the note then keeps that loudness.
    if (share <= 0) return;
    // Seeded by the index, so a note gets the same take, delay and loudness in each round.
    SoundChance hand(uint32_t(index) + 1);
    const Band::Sound& sound = band->sound(note.instrument, note.note, hand.index(size_t(instrument.sound->takes)));
    size_t length = sound.samples.size(), dying = 0;
    const float start = band->score->timeOf(note.at);
    if (instrument.damped >= 0) {
        // A note written for 0.5 seconds and damped in 0.1 lasts 0.6 at most and fades over the
        // last 0.1. Undamped, `dying` stays 0 and the whole sample is heard.
        dying = size_t(instrument.damped * sampleRate) + 1;
        float written = band->score->timeOf(note.at + note.length) - start;
        length = std::min(length, size_t(written * sampleRate) + dying);
    }
    // Nobody plays like a clock: a few milliseconds late, a little louder on the beat.
    const int64_t wait = framesOf(start + 0.004f * (1 + hand.next())) - position;
    const bool onBeat = std::abs(note.at - std::round(note.at)) < 0.01f;
    const float level = share * note.level * band->level(note.instrument) * decibels(hand.next() + (onBeat ? 0 : -1)) *
                        sound.level / 32767;
    // The stroke only views the samples, so the band must keep them while it sounds. The squares
    // of the two side factors add up to 2 at any `pan`, which keeps the power even.
    strokes.push_back({std::span(sound.samples).first(length), dying, size_t(std::max<int64_t>(wait, 0)),
                       level * std::sqrt(1 - instrument.pan), level * std::sqrt(1 + instrument.pan),
                       level * instrument.room});
}

bool ScorePlayer::add(Stroke& stroke, std::span<float> stereo) {
    // A stroke that waits 700 frames adds nothing to a block of 512 and goes on with 188.
    const size_t from = std::min(stroke.wait, echoing.size());
    const size_t count = std::min(echoing.size() - from, stroke.samples.size());
    stroke.wait -= from;
    for (size_t i = 0; i < count; i++) {
        float sample = stroke.samples[i];
        // Counted from the end of what is left, so the fade runs on smoothly from block to block.
        if (size_t rest = stroke.samples.size() - i; rest < stroke.dying) sample *= float(rest) / float(stroke.dying);
        stereo[(from + i) * 2] += sample * stroke.left;
        stereo[(from + i) * 2 + 1] += sample * stroke.right;
        echoing[from + i] += sample * stroke.room;
    }
    stroke.samples = stroke.samples.subspan(count);
    return !stroke.samples.empty();
}
