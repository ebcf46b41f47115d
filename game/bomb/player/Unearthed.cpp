/*
 * Asks the cut through the earth for the layer at the height of the blast and plays an impact for
 * the things stuck in it, or nothing where there is no cut or the layer holds none.
 */
#include "game/bomb/player/Unearthed.h"

#include "engine/render/world/EarthCut.h"
#include "engine/scene/Content.h"
#include "game/core/impact/Impact.h"

// One for each thing: which of them lie there, only the layers know.
static std::string kitOf(const std::string& thing) {
    const std::string name = "unearthed/" + thing, kit = "config/impacts/" + name;
    // A kit that content already has goes first; only without one is a general burst put together
    // from the name.
    if (Content::exists(kit)) return name;
    Content::provide("looks/effects/" + name,
                     "[{ model: " + thing +
                         ", burst: 3, life: [1.1, 1.6], size: [1.2, 1.8], speed: [4, 8.5], spread: 70, radius: 0.9, "
                         "gravity: 1, spin: 420, sizes: [1, 1, 0], glow: 0.15, tinted: 0 }]");
    Content::provide(kit, "ImpactKit: { effects: [" + name + "] }");
    return name;
}

void Unearthed::play(vec3 place, float size) {
    const Ref<EarthCut> earth = EarthCut::present();
    if (!earth) return;
    const std::vector<std::string>& things = earth->layerAt(place.y).sticks;
    if (things.empty()) return;
    constexpr float giant = 1.9f;
    static size_t times = 0;
    const size_t time = times++;
    // The count is shared by all blasts. With two kinds, calls 0 and 2 throw both, call 1 throws
    // giants of the first and call 3 of the second.
    if (time % 2) return Impact::play(kitOf(things[time / 2 % things.size()]), place, {.size = size * giant});
    for (const std::string& thing : things) Impact::play(kitOf(thing), place, {.size = size});
}
