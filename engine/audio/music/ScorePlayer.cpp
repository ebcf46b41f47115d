#include "engine/audio/music/ScorePlayer.h"

#include "engine/audio/Loudness.h"
#include "engine/audio/recipe/SoundRenderer.h"

ScorePlayer::ScorePlayer(const Score& score) : score(score), frames(size_t(std::lround(score.length() * sampleRate))) {}

// All that one instrument plays.
bool ScorePlayer::addInstrument() {
    if (instruments == score.instruments.size()) return restart(), false;
    const size_t index = instruments++;
    const Instrument& instrument = score.instruments[index];
    // All are equally loud in the middle of their range, so that levels in scores mean the same.
    std::vector<float> middle = renderSound(*instrument.sound, noteFrequency(float(instrument.from + 7)), 0);
    float loudness = decibels(-20 - measureLoudness(middle, 1).loudest) * instrument.level;

    std::map<std::pair<int, size_t>, std::span<const float>> known; // by note and take
    SoundChance hand(uint32_t(index) + 1);
    for (const ScoreNote& note : score.notes) {
        if (note.instrument != index) continue;
        size_t take = hand.index(size_t(instrument.sound->takes));
        std::span<const float>& sound = known[{note.note, take}];
        if (sound.empty())
            sound =
                sounds.emplace_back(renderSound(*instrument.sound, noteFrequency(float(note.note)), uint32_t(take)));
        size_t length = sound.size(), dying = 0;
        if (instrument.damped >= 0) {
            dying = size_t(instrument.damped * sampleRate) + 1;
            float written = score.timeOf(note.at + note.length) - score.timeOf(note.at);
            length = std::min(length, size_t(written * sampleRate) + dying);
        }

        // Nobody plays like a clock: a few milliseconds late, a little louder on the beat.
        float start = score.timeOf(note.at) + 0.004f * (1 + hand.next());
        bool onBeat = std::abs(note.at - std::round(note.at)) < 0.01f;
        float level = loudness * note.level * decibels(hand.next() + (onBeat ? 0 : -1));
        strokes.push_back({size_t(start * sampleRate) % frames, sound.first(length), dying,
                           level * std::sqrt(1 - instrument.pan), level * std::sqrt(1 + instrument.pan),
                           level * instrument.room});
    }
    return true;
}

void ScorePlayer::restart() {
    size_t lead = std::min(frames, size_t(sampleRate));
    position = frames - lead;
    room = Room();
    std::vector<float> unheard(lead * 2);
    play(unheard);
}

void ScorePlayer::play(std::span<float> stereo) {
    std::ranges::fill(stereo, 0.f);
    echoing.assign(stereo.size() / 2, 0);
    for (const Stroke& stroke : strokes) add(stroke, stereo);
    for (size_t i = 0; i < echoing.size(); i++) {
        Room::Echo echo = room.run(echoing[i]);
        stereo[i * 2] += echo.left;
        stereo[i * 2 + 1] += echo.right;
    }
    position = (position + echoing.size()) % frames;
}

void ScorePlayer::add(const Stroke& stroke, std::span<float> stereo) {
    // Where this part begins as the stroke sees it: it may have begun in the round before.
    size_t done = (position + frames - stroke.start) % frames;
    size_t place = 0;
    if (done >= stroke.samples.size()) place = frames - done, done = 0;
    for (; place < echoing.size() && done < stroke.samples.size(); place++, done++) {
        float sample = stroke.samples[done];
        if (size_t rest = stroke.samples.size() - done; rest < stroke.dying)
            sample *= float(rest) / float(stroke.dying);
        stereo[place * 2] += sample * stroke.left;
        stereo[place * 2 + 1] += sample * stroke.right;
        echoing[place] += sample * stroke.room;
    }
}
