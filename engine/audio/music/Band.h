// Everybody who plays a piece of music, with all the sounds that he will need. They are made beside the game.
#pragma once
#include <map>
#include <memory>

#include "engine/audio/music/Score.h"

class Band {
public:
    explicit Band(std::shared_ptr<const Score> score);
    ~Band();
    // Does a small part of the preparations; false when it can play.
    bool prepare();

    struct Sound {
        std::vector<int16_t> samples;
        float level = 1e-6f; // of the largest sample, as it was made
    };
    const Sound& sound(size_t instrument, int note, size_t take) const;
    float level(size_t instrument) const { return levels[instrument]; } // brings all to one loudness
    float gain() const { return gain_; }                                // dB, for the whole piece
    size_t bytes() const;

    const std::shared_ptr<const Score> score;

private:
    void want(const std::vector<ScoreNote>& notes);
    void makeNext();
    bool listen();

    struct Part {
        float seconds = 0; // that are heard at most
        std::vector<Sound> takes;
    };
    using Key = std::pair<size_t, int>; // instrument and note
    std::map<Key, Part> parts;
    std::map<Key, Part>::iterator next; // to be made
    std::vector<float> levels;          // by instrument
    struct Rehearsal;                   // tells how loud the piece is
    std::unique_ptr<Rehearsal> rehearsal;
    float gain_ = 0;
};
