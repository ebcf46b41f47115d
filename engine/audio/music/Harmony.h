// The chord that music sounds at one moment, for those who want to fit in: AudioMixer::harmony().
#pragma once
#include <compare>
#include <cstdint>

// Notes count half tones, c4 is 60; sets of tones have one bit for each of the twelve, from c on.
struct Harmony {
    int root = 0;       // of the chord, 0 to 11
    uint16_t chord = 0; // its tones; 0: there is no music

    auto operator<=>(const Harmony&) const = default;

    // The tone of the chord that is next to the note, then `steps` tones further up. Without music the note itself
    // begins a major chord.
    int fit(int note, int steps = 0) const {
        constexpr int major = 0b10010001;
        auto fits = [&](int tone) { return (chord ? chord >> tone % 12 : major >> (tone - note + 12) % 12) & 1; };
        int way = 0;
        while (!fits(note + way)) way = way > 0 ? -way : 1 - way;
        for (; steps > 0; steps--) do
                way++;
            while (!fits(note + way));
        return note + way;
    }

    // The same for a sound that is a major chord itself, whose root is the note: over A minor it moves to C.
    int fitMajor(int note) const {
        if (!chord) return note;
        int best = note, most = 0;
        for (int way : {0, -1, 1, -2, 2, -3, 3, -4, 4, -5, 5, 6}) {
            int common = 0;
            for (int tone : {0, 4, 7}) common += chord >> (note + way + tone) % 12 & 1;
            common = common * 2 + ((note + way) % 12 == root);
            if (common > most) best = note + way, most = common;
        }
        return best;
    }
};
