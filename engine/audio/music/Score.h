// A piece of music, read from a text that a musician can write and sing from:
//
//     tempo 104
//     swing 58%
//     key g4 major
//     instrument tune wood, sings, pan -20%
//     instrument bass round, level -4, from e2
//
//     section A
//     chords  G                 | Em          | C           | D7
//     tune    5 - 3 6 5 - 1' -  | 7 - 5 6 - - | 4 6 1' -    | 7 - - .
//     bass    0 . 5 .
//     section A2 like A
//     bass    0 - 5 3
//     form A A2 B A
//
// The words between two bars share the bar's time evenly; (…) splits one share again.
//   c#5     a note                             -     the note before sounds on
//   0 1 3   tones of the chord: its lowest,    .     silence
//           its root, its third                x     a stroke of something without pitch
//   c5/e5   both                               !  ?  after a note: louder, softer
//   3'      an octave higher                   =     alone in a bar: as in the section that this one is like
// Tones of the chord lie within the octave that begins at the instrument's `from`. Who `sings` counts the tones of the
// key instead, #7 and b6 beside them, and ornaments a bar whenever it returns: the form is played again and again until
// twenty minutes are full. A part with fewer bars than its section begins again.
//
// A section may have a `key` and a `level` of its own, and voices that follow others of the section it is like:
//   box as tune       plays what `tune` has            tune below flute    a softer second voice
//
// A place has its own version of a piece: `like dig`, and then what differs. `transpose -2` moves all by half tones,
// `lead xylo, octave 1` gives its first instrument another sound.
//
// `sting NAME` begins a bar that answers great moments. It is played over the chord that runs just then, whose root is
// 1 for those who sing.
#pragma once
#include <map>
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
    bool sings = false;
    int octave = 0; // above the key's, when it sings
    int layer = 0;  // above 0: it joins in when the player is busy, 2 later than 1
};

struct ScoreNote {    // tens of thousands of them
    float at, length; // beats, before swing
    float level;
    int16_t note;
    uint16_t instrument;
};

struct ScoreChord {
    float at; // beats
    Harmony harmony;
};

struct Score {
    float tempo = 100, swing = 0.5f;
    int beatsPerBar = 4;
    std::vector<Instrument> instruments;
    std::vector<ScoreNote> notes; // in the order of their beats
    std::vector<ScoreChord> chords;
    std::map<std::pair<std::string, Harmony>, std::vector<ScoreNote>> stings; // one for each chord
    float beats = 0;

    float length() const { return beats * 60 / tempo; }
    // Seconds from the start; swing makes the first half of every beat a little longer.
    float timeOf(float beat) const;
    Harmony harmonyAt(float beat) const;
    // Its notes from some beat on, each over the chord that runs by then; none when there is no such sting.
    std::vector<ScoreNote> stingAt(float beat, const std::string& name) const;
};

// Lines with mistakes are reported and left out.
Score readScore(const RecipeFile& file, const FindPart& findPart);
