// Turns recipes into samples.
#pragma once
#include <cstdint>
#include <vector>

#include "engine/audio/recipe/SoundRecipe.h"

// Everything is made and kept at this rate: toy-box sounds have nothing to say above 16 kHz.
constexpr int sampleRate = 32000;

// Noise and chance for sounds, the same on every machine.
class SoundChance {
public:
    explicit SoundChance(uint32_t seed) : state(seed * 2654435761u + 1) {}
    // -1 to 1.
    float next() {
        state ^= state << 13, state ^= state >> 17, state ^= state << 5;
        return float(int32_t(state)) * (1 / 2147483648.f);
    }
    float draw(const Amount& amount) { return amount.value * (1 + amount.spread * next()); }
    size_t index(size_t count) { return size_t((next() * 0.5f + 0.5f) * float(count)) % count; }

private:
    uint32_t state;
};

// One take, as loud as its levels make it. A looping recipe gives exactly one round that joins up with itself.
std::vector<float> renderSound(const SoundRecipe& recipe, float noteHz, uint32_t take);
