// The lamps of the present picture. Only the few that are largest on it shine, so each costs a phone the same.
#pragma once
#include "engine/render/world/View.h"
#include "engine/render/world/passes/FrameBlock.h"

class Lamps {
public:
    // `light` is what it adds right beside it; nothing is lit farther away than `reach`.
    void add(vec3 place, float reach, const Color& color, float light);
    // Enters those that `view` sees best, and forgets them all.
    void fill(FrameBlock& frame, const View& view);

private:
    struct Lamp {
        vec3 place;
        float reach;
        vec3 color; // decoded
        float light;
        float pixels = 0; // in the present picture
    };
    std::vector<Lamp> lamps;
};
