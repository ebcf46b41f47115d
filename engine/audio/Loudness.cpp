/*
 * Measures loudness as ears have it and bends samples to a highest peak. add() sends each channel
 * through its own two filters and gathers the energy in blocks of a fiftieth of a second;
 * windows() sums ten of them at a time, and the results are read from these sums. Filters and
 * count live on between calls, so a sound may arrive in pieces of any size.
 */
#include "engine/audio/Loudness.h"

#include "engine/audio/recipe/SoundRenderer.h"

namespace {

constexpr size_t window = 10; // ten blocks make a fifth of a second

// The tiny addend keeps silence finite, at about -121 dB.
float inDecibels(double energy) { return float(-0.691 + 10 * std::log10(energy + 1e-12)); }

} // namespace

double LoudnessMeter::Filter::run(double x) {
    double y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
    // The older values must move first, or both would become the newest.
    x2 = x1, x1 = x, y2 = y1, y1 = y;
    return y;
}

// The two filters of ITU-R BS.1770, worked out for any rate: a shelf that lifts the treble by 4 dB, a cut below 38 Hz.
LoudnessMeter::Ear LoudnessMeter::ear(int rate) {
    auto slope = [&](double hz) { return std::tan(glm::radians(180.0) * hz / rate); };
    double k = slope(1681.97), q = 0.70718, high = 1.58486, middle = 1.25872, a0 = 1 + k / q + k * k;
    Filter treble{(high + middle * k / q + k * k) / a0, 2 * (k * k - high) / a0, (high - middle * k / q + k * k) / a0,
                  2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0};
    k = slope(38.1355), q = 0.50033, a0 = 1 + k / q + k * k;
    return {treble, {1, -2, 1, 2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0}};
}

LoudnessMeter::LoudnessMeter(int channels, int rate)
    : ears(size_t(channels), ear(rate ? rate : sampleRate)), blockLength(size_t(rate ? rate : sampleRate) / 50) {}

void LoudnessMeter::add(std::span<const float> samples) {
    for (float sample : samples) {
        Ear& ear = ears[count % ears.size()];
        // In stereo at 48000 a block has 960 frames, so sample 1920 opens block 1.
        size_t block = count++ / ears.size() / blockLength;
        if (block >= blocks.size()) blocks.push_back(0);
        double heard = ear.bass.run(ear.treble.run(sample));
        // Divided by a whole window's length, so that ten blocks simply add up to its mean energy.
        // Channels are summed, not averaged.
        blocks[block] += heard * heard / double(blockLength * window);
        peak = std::max(peak, std::abs(sample));
    }
}

std::vector<double> LoudnessMeter::windows() const {
    std::vector<double> result;
    for (size_t i = 0; i < blocks.size(); i++) {
        double& energy = result.emplace_back();
        // The last windows have fewer than ten blocks and count as if silence followed; a steady
        // tone of a tenth of a second measures 3 dB less than a long one.
        for (size_t k = i; k < std::min(i + window, blocks.size()); k++) energy += blocks[k];
    }
    return result;
}

Loudness LoudnessMeter::result() const {
    double loudest = 0, sum = 0;
    size_t heard = 0;
    for (double energy : windows()) {
        loudest = std::max(loudest, energy);
        // Windows below about -61 dB are silence and don't pull the average down.
        if (energy > 1e-6) sum += energy, ++heard;
    }
    return {inDecibels(loudest), inDecibels(heard ? sum / double(heard) : 0), 20 * std::log10(peak + 1e-6f)};
}

float LoudnessMeter::levelBelow(float share) const {
    std::vector<double> energies = windows();
    if (energies.empty()) return inDecibels(0);
    // The share must lie between 0 and 1: with 101 windows, 0.5 picks number 50 in order of
    // energy.
    const auto place = energies.begin() + ptrdiff_t(share * float(energies.size() - 1));
    std::ranges::nth_element(energies, place);
    return inDecibels(*place);
}

Loudness measureLoudness(std::span<const float> samples, int channels) {
    LoudnessMeter meter(channels);
    meter.add(samples);
    return meter.result();
}

void applyGain(std::span<float> samples, float gain) {
    float factor = decibels(gain), top = decibels(highestPeak), knee = top * 0.7f;
    for (float& sample : samples) {
        float size = std::abs(sample * factor);
        // Up to the knee nothing changes, and the curve leaves it without a corner. With the top
        // at 0.84 and the knee at 0.59, a size of 1 becomes 0.82.
        if (size > knee) size = knee + (top - knee) * std::tanh((size - knee) / (top - knee));
        sample = std::copysign(size, sample);
    }
}
