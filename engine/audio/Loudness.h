// How loud something sounds to people, and the level that everything is brought to.
#pragma once
#include <span>
#include <vector>

// Decibels, full scale = 0.
struct Loudness {
    float loudest; // of any fifth of a second
    float average; // of all that isn't silence
    float peak;    // of the plain samples
};

// Ears hear little of the bass and much of the treble; this weighs samples like that.
class LoudnessMeter {
public:
    explicit LoudnessMeter(int channels, int rate = 0); // samples a second; 0: as sounds are made
    void add(std::span<const float> samples);           // the next ones; channels in turn
    Loudness result() const;
    float levelBelow(float share) const; // which it doesn't pass for that share of the time

private:
    struct Filter {
        double b0, b1, b2, a1, a2, x1 = 0, x2 = 0, y1 = 0, y2 = 0;
        double run(double x);
    };
    struct Ear {
        Filter treble, bass;
    };
    static Ear ear(int rate);
    std::vector<double> windows() const; // energy of each fifth of a second, one begins with each block

    std::vector<Ear> ears; // one a channel
    size_t blockLength;
    size_t count = 0;           // samples
    std::vector<double> blocks; // energy of each fiftieth of a second
    float peak = 0;
};
Loudness measureLoudness(std::span<const float> samples, int channels);

constexpr float soundLoudness = -18, musicLoudness = -24, highestPeak = -1.5f;

// Raises or lowers the samples by `gain` dB; the tips that would pass the highest peak are bent round.
void applyGain(std::span<float> samples, float gain);
