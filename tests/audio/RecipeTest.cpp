/*
 * Checks the readers of sound recipes and of written music from their text down to what comes out.
 * A recipe goes through readSoundRecipe and renderSound to samples, whose length and pitch are
 * measured. A score goes through readScore to a list of notes, written out as text so that one
 * comparison covers start, pitch and length. Where a text holds mistakes, a Logged object catches
 * the messages, and the test then looks at what is left. Both readers take a function that finds
 * parts by name: noPart finds none, anyPart gives the same sound for every name.
 */
#include <gtest/gtest.h>

#include "engine/audio/music/Score.h"
#include "engine/audio/recipe/SoundRenderer.h"
#include "engine/base/Format.h"
#include "tests/Logged.h"

namespace {

std::shared_ptr<const SoundRecipe> noPart(std::string_view) { return {}; }
std::shared_ptr<const SoundRecipe> anyPart(std::string_view) {
    static auto part = std::make_shared<SoundRecipe>(readSoundRecipe(RecipeFile("part", "sine, fade 200ms"), noPart));
    return part;
}

// How often the samples cross zero upwards in a second.
float pitchOf(std::span<const float> samples) {
    // A wave counts once, where one sample lies below zero and the next does not. Over a slice of
    // 100 ms one crossing more or less makes 10 Hz, so the tests allow 15.
    int count = 0;
    for (size_t i = 1; i < samples.size(); i++) count += samples[i - 1] < 0 && samples[i] >= 0;
    return float(count) * sampleRate / float(samples.size());
}

TEST(SoundRecipe, SlidesFromPitchToPitchAndThenFades) {
    SoundRecipe recipe = readSoundRecipe(RecipeFile("pop", "sine 400 > 800 in 100ms, hold 200ms, fade 100ms"), noPart);
    std::vector<float> samples = renderSound(recipe, 440, 0);
    // The written times add up to 400 ms, yet the sound is to last about 302 ms: they overlap.
    EXPECT_NEAR(float(samples.size()) / sampleRate, 0.302f, 0.001f);
    std::span<const float> all = samples;
    EXPECT_NEAR(pitchOf(all.subspan(0, 3200)), 577, 15); // by equal shares: 400 / ln 2
    EXPECT_NEAR(pitchOf(all.subspan(3200, 3200)), 800, 15);
    EXPECT_LT(std::abs(samples[samples.size() - 100]), 0.01f);
}

TEST(SoundRecipe, MistakesAreNamedAndTheRestStillSounds) {
    Logged logged;
    SoundRecipe recipe = readSoundRecipe(RecipeFile("bad", "sine 400, fade 1m\n"
                                                           "sinus 400, fade 1s\n"
                                                           "sine 400, fad 1s\n"
                                                           "sine 400~200% 500\n"
                                                           "takes 900\n"
                                                           "repeat\n"
                                                           "sine a4, fade 50ms # fine"),
                                         noPart);
    EXPECT_EQ(logged.errors(), "bad:1:1: '1m' is no value\n"
                               "bad:2:1: 'sinus' is neither a setting nor a shape nor a part\n"
                               "bad:3:1: unknown word 'fad'; did you mean 'fade'?\n"
                               "bad:4:1: '400~200%' is no value\n"
                               "bad:5:1: '900' must lie between 1 and 8\n"
                               "bad:6:1: 'repeat' is neither a setting nor a shape nor a part\n");
    ASSERT_EQ(recipe.layers.size(), 1u);
    EXPECT_EQ(recipe.layers[0].pitches[0].from.value, 440);
}

TEST(Score, PlaysNotesChordsAndCopiedSections) {
    Score score = readScore(RecipeFile("song", R"(
tempo 120
swing 60%
instrument tune part
instrument bass part, from e2
section A
chords C   | Am F/A
tune   c5 - e5/g5 (a5 b5) | .
bass   0 5 3' .
section B like A
tune   d5! | =
form A B)"),
                            anyPart);
    std::string played;
    for (const ScoreNote& note : score.notes)
        if (note.at < 12) played += format("{}:{}*{} ", note.at, note.note, note.length);
    // The bass takes the running chord's tones from e2 upwards, which is 40: over C, 0 gives 48, 5
    // gives 43, and 3' gives 40 raised an octave to 52. Its single bar serves both bars of chords.
    // The dash stretches c5 to two beats, and the bracket splits one beat into halves.
    EXPECT_EQ(played, "0:72*2 0:48*1 1:43*1 2:76*1 2:79*1 2:52*1 3:81*0.5 3.5:83*0.5 " // C
                      "4:45*1 5:40*1 6:57*1 "                                          // Am, then F over its third
                      "8:74*4 8:48*1 9:43*1 10:52*1 ");
    // Four bars of four beats are 16 beats, at 120 a minute 8 seconds.
    EXPECT_EQ(score.length(), 8);
    // Beat 1 falls at 0.5 s; with a swing of 60% its second half begins 0.3 s later, not 0.25.
    EXPECT_FLOAT_EQ(score.timeOf(1.5f), 0.8f);
}

// All notes of an instrument, as long as they sound; a new bar after each blank.
std::string notesOf(const std::vector<ScoreNote>& notes, size_t instrument) {
    std::string result;
    for (const ScoreNote& note : notes)
        if (note.instrument == instrument && note.at < 8)
            result += format("{}:{}*{} ", note.at, note.note, note.length);
    return result;
}

TEST(Score, SingersCountTheKeysTonesAndFollowEachOther) {
    Score score = readScore(RecipeFile("song", R"(
key a4 minor
transpose 2
instrument tune part, sings
instrument box part, sings, octave 1
section A
chords Am | E7
tune   5 3 1' 1' | #7 b2 5 5
section A2 like A
box    as tune
tune   as box
section A3 like A
box    below tune
sting won
tune   1 6 5 1'
box    1 . . .
form A A2 A3)"),
                            anyPart);
    // The key's a4 is 69: 5 is e5, 76, and transposed by 2 it is 78; b2 is 70 + 2 = 72.
    EXPECT_EQ(notesOf(score.notes, 0), "0:78*1 1:74*1 2:83*1 3:83*1 4:82*1 5:72*1 6:78*1 7:78*1 ");
    // Earlier notes turn negative and are dropped, and notesOf cuts off what follows the section's
    // 8 beats. The loop changes copies, so score keeps its times.
    auto section = [&](int number, size_t instrument) {
        std::vector<ScoreNote> notes;
        for (ScoreNote note : score.notes)
            if (note.at -= float(number * 8); note.at >= 0) notes.push_back(note);
        return notesOf(notes, instrument);
    };
    // Here box and tune name each other: box gets the melody of section A, twelve higher for its
    // octave, and tune falls silent.
    EXPECT_EQ(section(1, 0), "");
    EXPECT_EQ(section(1, 1), "0:90*1 1:86*1 2:95*1 3:95*1 4:94*1 5:84*1 6:90*1 7:90*1 ");
    // The expected tones are the nearest of the chord at least three semitones below the melody:
    // in F#7, 84 passes over 82 and takes 78.
    EXPECT_EQ(section(2, 1), "0:86*1 1:83*1 2:90*1 3:90*1 4:90*1 5:78*1 6:85*1 7:85*1 ");
    EXPECT_GT(score.length(), 1200); // who sings never tires of it
    // Two beats before the chord changes from B minor to F#7: each tone fits the chord that runs by then.
    EXPECT_EQ(notesOf(score.stingAt(2, "won"), 0), "0:71*1 1:79*1 2:73*1 3:78*1 ");
    EXPECT_TRUE(std::ranges::is_sorted(score.stingAt(2, "won"), {}, &ScoreNote::at)); // as they are played
    EXPECT_TRUE(score.stingAt(2, "lost").empty());
}

TEST(Score, MistakesAreNamedAndTheRestIsPlayed) {
    Logged logged;
    Score score = readScore(RecipeFile("wrong", "instrument tune part, loud 3\n"
                                                "instrument tune part\n"
                                                "tune c4\n"
                                                "section A\n"
                                                "chords C | H7\n"
                                                "tuna c4\n"
                                                "tune c4 x9 | (c4 d4\n"
                                                "section B like C\n"
                                                "form A D"),
                            anyPart);
    EXPECT_EQ(logged.errors(), "wrong:1:1: 'loud' is nothing an instrument has\n"
                               "wrong:3:1: 'tune' stands before the first section\n"
                               "wrong:6:1: 'tuna' is no instrument of this piece\n"
                               "wrong:8:1: there is no section 'C'\n"
                               "wrong:7:1: 'x9' is no note\n"
                               "wrong:5:1: 'H7' is no chord\n"
                               "wrong:7:1: a bracket is missing\n"
                               "wrong:9:1: there is no section 'D'\n");
    // What remains is c4 of the first bar; the bar with the open bracket gives nothing.
    EXPECT_EQ(score.notes.size(), 1u);
}
} // namespace
