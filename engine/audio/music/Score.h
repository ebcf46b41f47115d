// A piece of music, read from a text that a musician can write and sing from:
//
//     tempo 104
//     swing 58%
//     instrument tune wood, level 0, pan -20%
//     instrument bass round, level -4, from e2
//
//     section A
//     chords  G           | Em          | C           | D7
//     tune    b4 d5 g5 -  | b4 - g4 a4  | c5 e5 - g5  | f#5 - - .
//     bass    0 . 5 .
//     form A A B A
//
// The words between two bars share the bar's time evenly; (…) splits one share again.
//   c#5     a note                             -     the note before sounds on
//   0 1 3   tones of the chord: its lowest,    .     silence
//           its root, its third                x     a stroke of something without pitch
//   c5/e5   both                               !  ?  after a note: louder, softer
//   3'      an octave higher                   =     alone in a bar: as in the section that this one is like
// Tones of the chord lie within the octave that begins at the instrument's `from`. A part with fewer bars than its
// section begins again.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/audio/music/Harmony.h"
#include "engine/audio/recipe/SoundRecipe.h"

struct Instrument {
    std::string name;
    std::shared_ptr<const SoundRecipe> sound;
    float level = 1;
    float pan = 0;     // -1 left to 1 right
    float room = 0.2f; // share of echo
    float damped = -1; // seconds in which a note dies when its time is over; below 0 = it rings on
    int from = 60;     // the lowest note for tones of the chord
};

struct ScoreNote {
    float at, length; // beats, before swing
    int note;
    float level;
    size_t instrument;
};

struct ScoreChord {
    float at; // beats
    Harmony harmony;
};

struct Score {
    float tempo = 100, swing = 0.5f;
    int beatsPerBar = 4;
    std::vector<Instrument> instruments;
    std::vector<ScoreNote> notes;
    std::vector<ScoreChord> chords;
    float beats = 0;

    float length() const { return beats * 60 / tempo; }
    // Seconds from the start; swing makes the first half of every beat a little longer.
    float timeOf(float beat) const;
    Harmony harmonyAt(float seconds) const;
};

// Lines with mistakes are reported and left out.
Score readScore(const RecipeFile& file, const FindPart& findPart);
