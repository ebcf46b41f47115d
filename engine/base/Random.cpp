/*
 * Turns 64-bit draws from a four-word state into whole numbers, floats, points and ids. Each draw
 * goes through bits() and advances the state, so a seed repeats a run only if the same calls come
 * in the same order; Guid::create() uses up draws of gameRandom as well. secureBytes() asks the
 * system instead, and also fills the state of a Random made without a seed.
 */
#include "engine/base/Random.h"

#include <bit>
#include <stdexcept>
#include <unistd.h>

Random gameRandom;

Random::Random() { secureBytes({reinterpret_cast<uint8_t*>(state), sizeof state}); }

Random::Random(uint64_t seed) {
    // splitmix64 spreads the seed, so that neighbouring ones have nothing in common.
    for (uint64_t& word : state) {
        uint64_t z = seed += 0x9E3779B97F4A7C15;
        z = (z ^ z >> 30) * 0xBF58476D1CE4E5B9;
        z = (z ^ z >> 27) * 0x94D049BB133111EB;
        word = z ^ z >> 31;
    }
}

// xoshiro256**
uint64_t Random::bits() {
    uint64_t result = std::rotl(state[1] * 5, 7) * 9, shifted = state[1] << 17;
    state[2] ^= state[0];
    state[3] ^= state[1];
    state[1] ^= state[2];
    state[0] ^= state[3];
    state[2] ^= shifted;
    state[3] = std::rotl(state[3], 45);
    return result;
}

// The upper half of the 128-bit product scales the draw to 0..count - 1 without a division: a draw
// of 2^63 with a count of 10 gives 5.
uint64_t Random::below(uint64_t count) { return uint64_t((unsigned __int128)bits() * count >> 64); }

int Random::range(int from, int below) {
    // The difference is taken in 64 bits because it can exceed an int, as from -2147483648 to
    // 2147483647.
    return below > from ? int(from + int64_t(this->below(uint64_t(int64_t(below) - from)))) : from;
}

float Random::range(float from, float to) {
    // A float holds 24 bits exactly, and dividing by the largest such number lets t reach both 0
    // and 1.
    float t = float(bits() >> 40) / float((1 << 24) - 1);
    return std::clamp(from * (1 - t) + to * t, std::min(from, to), std::max(from, to));
}

// Tried until inside: sines and roots would differ between machines.
vec2 Random::inDisc() {
    for (;;) {
        float x = range(-1.f, 1.f), y = range(-1.f, 1.f);
        if (x * x + y * y <= 1) return {x, y};
    }
}

vec3 Random::inSphere() {
    for (;;) {
        float x = range(-1.f, 1.f), y = range(-1.f, 1.f), z = range(-1.f, 1.f);
        if (x * x + y * y + z * z <= 1) return {x, y, z};
    }
}

Guid Guid::create() {
    uint64_t high = gameRandom.bits(), low = gameRandom.bits();
    // Version 4, variant 1.
    return {(high & ~0xF000ull) | 0x4000, (low & ~0ull >> 2) | 1ull << 63};
}

bool Guid::parse(std::string_view text, Guid& out) {
    if (text.size() != 36) return false;
    uint64_t words[2] = {};
    int digits = 0;
    for (size_t i = 0; i < text.size(); i++) {
        char c = text[i];
        if (i == 8 || i == 13 || i == 18 || i == 23) {
            if (c != '-') return false;
            continue;
        }
        // Setting bit 32 turns A to F into lower case, so one range check serves both.
        int digit = c >= '0' && c <= '9' ? c - '0' : (c | 32) >= 'a' && (c | 32) <= 'f' ? (c | 32) - 'a' + 10 : -1;
        if (digit < 0) return false;
        // The first 16 digits go to the high word, the next 16 to the low one.
        uint64_t& word = words[digits++ / 16];
        word = word << 4 | uint64_t(digit);
    }
    out = {words[0], words[1]};
    return true;
}

std::string Guid::text() const {
    std::string result;
    for (int i = 0; i < 32; i++) {
        if (i == 8 || i == 12 || i == 16 || i == 20) result += '-';
        result += "0123456789abcdef"[(i < 16 ? high : low) >> (60 - i % 16 * 4) & 15];
    }
    return result;
}

void secureBytes(std::span<uint8_t> bytes) {
    constexpr size_t most = 256; // a call
    // getentropy() fails for more than 256 bytes, so 600 are fetched as 256, 256 and 88.
    for (; !bytes.empty(); bytes = bytes.subspan(std::min(bytes.size(), most)))
        if (getentropy(bytes.data(), std::min(bytes.size(), most)) != 0)
            throw std::runtime_error("the system gives no secure random bytes");
}
