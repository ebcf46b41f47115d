// What all sounds and pieces of music must keep to, however they are rewritten.
#include <gtest/gtest.h>

#include "engine/audio/AudioClip.h"
#include "engine/audio/Loudness.h"
#include "engine/audio/music/ScorePlayer.h"
#include "engine/audio/recipe/SoundRenderer.h"
#include "engine/scene/Content.h"
#include "tests/Logged.h"
#include "tests/audio/PhoneSpeaker.h"

namespace {

std::vector<float> toFloats(const AudioClip::Samples& samples) {
    // 32767 is the largest 16-bit sample, so full scale becomes 1.
    std::vector<float> result(samples.begin(), samples.end());
    for (float& sample : result) sample /= 32767;
    return result;
}

// The jump from the end back to the beginning, as a share of the largest jump inside.
float seam(const std::vector<float>& samples, size_t channels) {
    // Channels are interleaved, so neighbours in time lie channels apart. A result of up to 1
    // means that the seam of a loop jumps no further than the sound does anyway, so it doesn't
    // stand out as a click. The samples must not all be equal, since largest is the divisor.
    float largest = 0;
    for (size_t i = channels; i < samples.size(); i++)
        largest = std::max(largest, std::abs(samples[i] - samples[i - channels]));
    return std::abs(samples[0] - samples[samples.size() - channels]) / largest;
}

// The energy of what a phone plays: its loudest tenth of a second, and all of it.
struct OnPhone {
    // The same floor as for silence below, where the added 1e-10 gives 10 * log10(1e-10) = -100.
    float loudest = -100, average = -100; // dB
    OnPhone(const std::vector<float>& samples, size_t channels) {
        const size_t block = sampleRate / 10;
        PhoneSpeaker speaker(sampleRate);
        double all = 0, most = 0;
        // Holds running sums: energy[i + 1] is everything up to sample i, so the energy of the
        // last tenth of a second takes one subtraction. If block were 4800, the window ending at
        // sample 9999 would be energy[10000] - energy[5200].
        std::vector<double> energy(samples.size() / channels + 1);
        for (size_t i = 0; i < samples.size() / channels; i++) {
            float value = 0;
            // The speaker gets one channel, the average of all, sample after sample in their
            // order.
            for (size_t channel = 0; channel < channels; channel++)
                value += samples[i * channels + channel] / float(channels);
            value = speaker.run(value);
            all += value * value;
            energy[i + 1] = all;
            // Near the start the window isn't full and counts from 0. Its sum is still divided by
            // a whole block below, so a sound shorter than a tenth of a second measures softer.
            most = std::max(most, all - energy[i + 1 > block ? i + 1 - block : 0]);
        }
        loudest = 10 * std::log10(float(most / double(block)) + 1e-10f);
        average = 10 * std::log10(float(all / double(energy.size())) + 1e-10f);
    }
};

// The first seconds of a piece, as they are heard.
std::vector<float> play(const AudioClip& piece, float seconds) {
    Band band(piece.score());
    // Each call does a part of the work and returns true while more is left, so the player starts
    // with a band that is complete.
    while (band.prepare()) {
    }
    EXPECT_LT(band.bytes(), 12'000'000u);
    std::vector<float> samples(size_t(seconds * sampleRate) * 2);
    ScorePlayer player(band);
    // 3200 floats are 1600 pairs of left and right, so no step splits a pair; the last step may be
    // shorter.
    for (size_t done = 0; done < samples.size(); done += 3200)
        player.play(std::span(samples).subspan(done, std::min<size_t>(3200, samples.size() - done)), 1);
    return samples;
}

struct AudioContentTest : testing::Test {
    Logged logged;
    // Anything logged as an error while loading or rendering fails the test, even if all the
    // numbers fit.
    void TearDown() override { EXPECT_EQ(logged.errors(), ""); }
};

TEST_F(AudioContentTest, SoundsAreEvenlyLoudAndWithoutClicks) {
    for (const std::string& address : Content::list("sounds")) {
        if (address.starts_with("sounds/parts/")) continue;
        SCOPED_TRACE(address);
        auto clip = AudioClip::load(address);
        for (const AudioClip::Samples& take : clip->render()) {
            std::vector<float> samples = toFloats(take);
            Loudness loudness = measureLoudness(samples, 1);
            // The loudness of a recipe shifts the common level: -3 would ask for 3 less than
            // soundLoudness.
            EXPECT_NEAR(loudness.loudest, soundLoudness + clip->recipe()->loudness, 1.2f);
            EXPECT_LE(loudness.peak, -1);
            EXPECT_NEAR(float(samples.size()) / sampleRate, clip->length(), 0.001f);
            // A loop must meet its own beginning without a jump; other sounds must have died away
            // by their last sample, or the cut would click.
            if (clip->recipe()->loop > 0)
                EXPECT_LE(seam(samples, 1), 1);
            else
                EXPECT_LT(std::abs(samples.back()), 0.005f);
        }
    }
}

TEST_F(AudioContentTest, PhonesPlayWhatMattersOverTheMusic) {
    // The average of a minute of music is set against the loudest tenth of a second of each sound.
    const float music = OnPhone(play(*AudioClip::load("music/dig"), 60), 2).average;
    const std::set<std::string> actions{"dig_soil", "blast",         "land",          "land_far", "jump",
                                        "jump_off", "chew",          "trampoline",    "take_off", "ladder_step",
                                        "refused",  "jetpack_start", "jetpack_empty", "buy",      "coin"};
    for (const std::string& address : Content::list("sounds")) {
        // sizeof counts the closing zero too: 6 letters and 1 make 7, the length of the prefix
        // with its slash.
        const std::string name = address.substr(sizeof "sounds");
        if (name.starts_with("parts/")) continue;
        auto clip = AudioClip::load(address);
        for (const AudioClip::Samples& take : clip->render()) {
            const float heard = OnPhone(toFloats(take), 1).loudest;
            // The speaker may take 8 dB at most from the level that a sound is meant to have. What
            // is listed as an action, and each strike, must also stand 5 dB above the music.
            EXPECT_GE(heard, soundLoudness + clip->recipe()->loudness - 8) << name;
            if (actions.contains(name) || name.starts_with("strikes/")) EXPECT_GE(heard, music + 5) << name;
        }
    }
}

TEST_F(AudioContentTest, MusicIsSofterThanSounds) {
    for (const std::string& address : Content::list("music")) {
        if (address.starts_with("music/parts/")) continue;
        SCOPED_TRACE(address);
        auto clip = AudioClip::load(address);
        // 130 seconds stand for the whole piece, which may go on for longer.
        Loudness loudness = measureLoudness(play(*clip, 130), 2);
        EXPECT_NEAR(loudness.average, soundLoudness - 6, 0.8f);
        EXPECT_LE(loudness.peak, -1);
        EXPECT_GT(clip->length(), 60);
    }
}

// However long somebody plays, no bar of the tune wears out.
TEST_F(AudioContentTest, MelodiesKeepChanging) {
    constexpr float listening = 20 * 60;
    for (const std::string& address : Content::list("music")) {
        if (address.starts_with("music/parts/")) continue;
        auto clip = AudioClip::load(address);
        const Score& score = *clip->score();
        // Each note is kept as its beat within the bar, its length and its pitch, so that two bars
        // compare equal wherever in the piece they lie.
        std::map<std::pair<size_t, int>, std::vector<std::array<float, 3>>> bars; // by singer
        for (const ScoreNote& note : score.notes) {
            // A note that rounding has put just before a bar line belongs to the bar after it:
            // with 4 beats to a bar, 7.995 + 0.01 gives 8 / 4 = 2.
            const int bar = int(note.at + 0.01f) / score.beatsPerBar;
            if (score.instruments[note.instrument].sings && score.timeOf(note.at) < listening)
                bars[{note.instrument, bar}].push_back(
                    {note.at - float(bar * score.beatsPerBar), note.length, float(note.note)});
        }
        // With only a few sung bars the count below would prove nothing.
        EXPECT_GT(bars.size(), 300u) << address;
        std::map<std::pair<size_t, std::vector<std::array<float, 3>>>, int> heard;
        for (auto& [place, notes] : bars) {
            // Counts first and checks then, so the eleventh equal bar of an instrument is the
            // first to fail. Bars count from 0 here and from 1 in the message.
            const int times = ++heard[{place.first, notes}];
            EXPECT_LE(times, 10) << address << ", bar " << place.second + 1;
        }
    }
}

// A tone of a beat or more belongs to its chord, or steps on to its neighbour.
TEST_F(AudioContentTest, LongTonesFitTheirChords) {
    for (const std::string& address : Content::list("music")) {
        if (address.starts_with("music/parts/")) continue;
        auto clip = AudioClip::load(address);
        const Score& score = *clip->score();
        for (auto note = score.notes.begin(); note != score.notes.end(); ++note) {
            const Instrument& instrument = score.instruments[note->instrument];
            // A sound that doesn't follow the note has no pitch that could clash with a chord.
            if (note->length < 1 || !instrument.sound->followsNote()) continue;
            // Searches from the end and so finds the last chord that has begun; 0.01 beats allow
            // for rounding. This relies on chords in the order of time, with the first no later
            // than the note.
            auto chord = std::find_if(score.chords.rbegin(), score.chords.rend(),
                                      [&](auto& chord) { return chord.at <= note->at + 0.01f; });
            // Notes of the instrument that start together with this one are passed over; its next
            // tone has to begin later.
            auto next = std::find_if(note, score.notes.end(), [&](auto& other) {
                return other.instrument == note->instrument && other.at > note->at;
            });
            // The remainder is taken first, then the shift, then the mask: note 64 asks for bit 4
            // of the chord.
            bool fits = chord->harmony.chord >> note->note % 12 & 1;
            // Two half tones at most, up or down, and a repeated tone counts as well. The last
            // tone of an instrument has no neighbour, so it must fit by itself.
            bool steps = next != score.notes.end() && std::abs(next->note - note->note) <= 2;
            EXPECT_TRUE(fits || steps) << address << ", bar " << int(note->at) / score.beatsPerBar + 1 << ", "
                                       << instrument.name << ": note " << note->note;
        }
    }
}
} // namespace
