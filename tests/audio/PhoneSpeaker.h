// What a phone's little speaker leaves of a sound: nothing below 450 Hz.
#pragma once
#include <array>
#include <cmath>
#include <numbers>

class PhoneSpeaker {
public:
    explicit PhoneSpeaker(int rate) {
        const double turn = 2 * std::numbers::pi * 450 / rate, cosine = std::cos(turn);
        constexpr std::array width{0.5412, 1.3066}; // together they cut 24 dB an octave without a hump
        for (size_t i = 0; i < poles.size(); i++) {
            const double a = std::sin(turn) / (2 * width[i]), all = 1 + a;
            poles[i] = {(1 + cosine) / 2 / all, -2 * cosine / all, (1 - a) / all};
        }
    }
    float run(float sample) {
        double value = sample;
        for (Pole& pole : poles) value = pole.run(value);
        return float(value);
    }

private:
    struct Pole {
        double gain, a1, a2, x1 = 0, x2 = 0, y1 = 0, y2 = 0;
        double run(double x) {
            const double y = gain * (x - 2 * x1 + x2) - a1 * y1 - a2 * y2;
            x2 = x1, x1 = x, y2 = y1, y1 = y;
            return y;
        }
    };
    std::array<Pole, 2> poles{};
};
