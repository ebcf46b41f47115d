/*
 * Collects lamps, then fill drops those out of view, ranks the rest by reach times light in pixels
 * and writes as many as the block holds.
 */
#include "engine/render/world/passes/Lamps.h"

void Lamps::add(vec3 place, float reach, const Color& color, float light) {
    if (reach > 0 && light > 0) lamps.push_back({place, reach, decoded(color), light});
}

void Lamps::fill(FrameBlock& frame, const View& view) {
    Frustum seen(view);
    std::erase_if(lamps, [&](const Lamp& lamp) { return !seen.sees(lamp.place, lamp.reach); });
    for (Lamp& lamp : lamps) lamp.pixels = view.pixelsOf(lamp.reach * lamp.light, lamp.place);
    // Stable, so lamps of equal size keep the order in which they were added.
    std::ranges::stable_sort(lamps, std::greater(), &Lamp::pixels);
    size_t count = std::min(lamps.size(), std::size(frame.lamps));
    for (size_t i = 0; i < count; i++) {
        frame.lamps[i] = vec4(lamps[i].place - view.position, lamps[i].reach);
        frame.lampColors[i] = vec4(lamps[i].color * lamps[i].light, 0);
    }
    frame.fogStart.y = float(count);
    lamps.clear();
}
