// Plays a score, part after part and round after round. What still sounds at the end sounds on in the beginning.
#pragma once
#include <span>
#include <vector>

#include "engine/audio/music/Score.h"
#include "engine/audio/recipe/Room.h"

class ScorePlayer {
public:
    explicit ScorePlayer(const Score& score);
    // Makes the sounds of one more instrument, which takes a moment; false when all are there and it can play.
    bool addInstrument();

    // Frames of one round; a frame is a sample for each side.
    size_t length() const { return frames; }
    // Back to the beginning, with the last echoes of the end in the air.
    void restart();
    // The next part, left and right in turn.
    void play(std::span<float> stereo);

private:
    struct Stroke {
        size_t start; // frames
        std::span<const float> samples;
        size_t dying; // samples at its end, while a hand damps it
        float left, right, room;
    };
    void add(const Stroke& stroke, std::span<float> stereo);

    const Score& score;
    size_t instruments = 0;
    size_t frames, position = 0;
    std::vector<Stroke> strokes;
    std::vector<std::vector<float>> sounds; // what the strokes point into
    std::vector<float> echoing;
    Room room;
};
