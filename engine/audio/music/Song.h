// What the text of a piece says, before anybody plays it: who takes part, and the bars of each section. Score.h has the
// language.
#pragma once
#include <array>
#include <list>
#include <optional>

#include "engine/audio/music/Score.h"

struct Song {
    using Words = std::vector<std::string_view>; // they lie in the files

    // Half tones above the root.
    struct Chord {
        int root = 0, third = 4, fifth = 7, seventh = 12;
        int bass = 0; // above the root, for chords on another tone

        static std::optional<Chord> named(std::string_view name); // "Am7", "F#maj7", "C/E"
    };
    // Where singers count from, and the way to each of its tones.
    struct Key {
        int one = 60;
        std::array<int, 7> steps{0, 2, 4, 5, 7, 9, 11};

        Key over(const Chord& chord) const; // counted from the chord's root, which lies next to the key's
    };
    struct Bar {
        const RecipeFile* file;
        int line;
        Words words;
    };
    // A part that has no bars of its own, but plays those of another.
    struct Follower {
        std::string of;
        bool below = false; // a second voice under it
    };
    struct Section {
        const Section* like = nullptr;
        std::map<std::string, std::vector<Bar>, std::less<>> parts; // by instrument; "chords" is one more
        std::map<std::string, Follower, std::less<>> followers;
        std::optional<Key> ownKey;
        std::optional<float> ownLevel;

        struct Found {
            const Bar* bar = nullptr; // none when the section leaves the part out
            bool below = false;
        };
        Found bar(std::string_view part, size_t index) const; // a part with fewer bars than its section begins again
        size_t length() const;                                // bars
        std::optional<Key> key() const { return ownKey || !like ? ownKey : like->key(); }
        float level() const { return ownLevel ? *ownLevel : like ? like->level() : 1; }
    };

    // Lines with mistakes are reported and left out.
    static Song read(const RecipeFile& file, const FindPart& findPart);
    const Section& section(std::string_view name) const; // throws what is wrong

    Score score; // still without notes
    Key key;
    int transposed = 0; // half tones
    std::map<std::string, Section, std::less<>> sections;
    std::vector<std::string> stings; // the sections that answer great moments
    Bar form{};
    std::list<RecipeFile> others; // that this piece is like
};
