// Plays a score while it is heard, one short part after another.
#pragma once
#include <span>

#include "engine/audio/music/Band.h"
#include "engine/audio/recipe/Room.h"

class ScorePlayer {
public:
    // The whole piece, over and over, from some second on.
    explicit ScorePlayer(const Band& band, float from = 0);
    // Only these notes, after so many seconds of silence.
    ScorePlayer(const Band& band, std::vector<ScoreNote> notes, float after);

    // The next part, left and right in turn. `busy`, from 0 to 1, brings in the layers.
    void play(std::span<float> stereo, float busy);
    float place() const; // seconds; of the part that comes next
    float length() const { return band->score->length(); }
    bool isOver() const { return !isEndless && next == notes->size() && strokes.empty(); }

private:
    struct Stroke {
        std::span<const int16_t> samples; // what is left of them
        size_t dying;                     // samples at its end, while a hand damps it
        size_t wait;                      // frames
        float left, right, room;
    };
    void begin(size_t index, float busy);
    bool add(Stroke& stroke, std::span<float> stereo); // false when it has died away

    const Band* band;
    std::shared_ptr<const std::vector<ScoreNote>> notes;
    bool isEndless;
    int64_t position; // frames; a frame is a sample for each side
    size_t next = 0;  // note
    std::vector<Stroke> strokes;
    std::vector<float> echoing;
    Room room;
};
