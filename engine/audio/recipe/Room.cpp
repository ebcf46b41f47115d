#include "engine/audio/recipe/Room.h"

namespace {

// In samples; without common factors, or the echoes would ring on one tone.
constexpr std::array<size_t, 4> lengths = {887, 1151, 1399, 1699};
constexpr std::array<float, 4> keep = {0.82f, 0.78f, 0.74f, 0.70f};

} // namespace

Room::Room() {
    for (size_t i = 0; i < walls; i++) delays[i].resize(lengths[i]);
}

// Four delays feed each other through a mirror matrix; high tones die first, as between wooden walls.
Room::Echo Room::run(float in) {
    std::array<float, walls> out;
    float sum = 0;
    for (size_t i = 0; i < walls; i++) {
        dull[i] += 0.45f * (delays[i][places[i]] - dull[i]);
        sum += out[i] = dull[i] * keep[i];
    }
    for (size_t i = 0; i < walls; i++) {
        delays[i][places[i]] = in + out[i] - sum * 0.5f;
        places[i] = places[i] + 1 == lengths[i] ? 0 : places[i] + 1;
    }
    return {(out[0] - out[1] + out[2] - out[3]) * 0.5f, (out[0] + out[1] - out[2] - out[3]) * 0.5f};
}
