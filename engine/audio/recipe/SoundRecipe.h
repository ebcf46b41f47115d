// How a sound is made, read from a few lines of text:
//
//     # Cork pop of every button.
//     vary 5%
//     sine 420 > 760 in 50ms, fade 80ms
//
// A line is a layer: what swings (sine, triangle, saw, square, noise, or another sound of the folder `parts`), its
// pitch, then what shapes it. Without a pitch it sounds the note that is asked for, so that a recipe is an instrument
// as well.
#pragma once
#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/audio/recipe/RecipeText.h"

struct SoundRecipe;

constexpr float longestSound = 20; // seconds: a slip of the pen must not eat the memory

// A value that slides from one amount to another.
struct Slide {
    Amount from, to;
    float time = 0; // seconds; 0 = it stays
};

struct Overtone {
    float ratio;     // of the pitch
    float level = 1; // of the base tone
    float fade = 1;  // of the layer's fade
};

struct SoundLayer {
    enum Shape { Sine, Triangle, Saw, Square, Noise, Part } shape = Sine;
    std::shared_ptr<const SoundRecipe> part;
    std::vector<Slide> pitches; // one is picked for each stroke
    Amount level{1};
    Amount at; // seconds from the start
    Amount attack{0.002f}, hold,
        fade; // seconds; the fade falls by 60 dB. Without both, a loop sounds on and a part rings
    int repeat = 1;
    Amount every;   // seconds between repeated strokes
    float sink = 1; // level of each stroke to the one before
    std::vector<Overtone> overtones;
    enum Filter { None, Low, High, Band } filter = None;
    Slide cutoff; // Hz
    float resonance = 0.7f;
    float wobbleRate = 0, wobbleDepth = 0;   // of the pitch
    float trembleRate = 0, trembleDepth = 0; // of the level

    float length() const; // the longest that random amounts allow
};

struct SoundRecipe {
    std::vector<SoundLayer> layers;
    float loudness = 0; // dB to the other sounds: below 0 for what is heard all the time
    int takes = 1;      // how many versions are made; playing picks another each time
    float vary = 0;     // pitch differs by up to this share at each playing
    int steps = 0;      // played in quick succession it climbs by half a tone, this often
    int sings = -1;     // the note it is written in, such as c5: it moves to the chord that the music plays, and climbs
                        // by the tones of that; -1 = none
    int chord = -1;     // the root of the major chord that it is: it moves to one that fits; -1 = it is none
    std::string sting;  // bar with which the music answers it
    float gap = 0;      // seconds in which it isn't heard a second time, unless it is louder
    float ducks = 0;    // dB by which the music steps back for it
    float loop = 0;     // seconds of a sound without an end; 0 = it ends
    float room = 0;     // share of echo

    float length() const;
    bool followsNote() const; // an instrument with pitch
};

// Finds the recipe of a part; none when there is no such part.
using FindPart = std::function<std::shared_ptr<const SoundRecipe>(std::string_view name)>;

// Lines with mistakes are reported and left out.
SoundRecipe readSoundRecipe(const RecipeFile& file, const FindPart& findPart);
