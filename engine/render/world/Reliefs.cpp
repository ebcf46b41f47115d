/*
 * Strews models over the face of the open cut round the hero, at most one in each cell of a fixed
 * grid. When the range of cells near him changes, those outside are removed and new cells are
 * filled by a chance that hangs on the cell alone. Then each relief grows or shrinks with the room
 * that holes and other things leave it; giants go first, because the small ones must keep clear of
 * them. The room taken is forgotten at the end of the frame and has to be claimed again in the
 * next.
 */
#include "engine/render/world/Reliefs.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/render/world/ModelRenderer.h"

DESCRIBE(Reliefs) {
    OPERATIONS(count)
    d.order(6); // after the cut, and whatever else shows on it
}

namespace {
constexpr vec2 cellSize{2.3f, 1.9f}; // metres; each holds one at most
constexpr vec2 reach{11, 6.5f};      // from the hero to the last ones that are shown

constexpr float giantSize = 4.2f, giantRoom = 1.6f; // of the model; metres that it takes round its middle
} // namespace

void Reliefs::onCreate() { earth = get<EarthCut>(); }

void Reliefs::onDisable() {
    for (const auto& [cell, relief] : std::exchange(strewn, {})) worldRenderer().models.remove(relief.drawn);
    // Makes the range empty, which no real one equals; otherwise showNear would find nothing
    // changed at the same spot and strew nothing.
    last = first - 1;
}

void Reliefs::onAfterFrame() {
    if (!earth || !earth->isOpen()) return strewn.empty() ? void() : onDisable();
    showNear(earth->strewnAt(earth->point()));
    const vec3 pointBefore = std::exchange(point, earth->point());
    const quat facingBefore = std::exchange(facing, lookRotation(earth->toEye()));
    // Lets show skip reliefs that are neither growing nor shrinking, as their matrix and light
    // depend on nothing else that changes.
    const bool cutRests = point == pointBefore && facing == facingBefore;
    for (auto& [cell, relief] : strewn)
        if (relief.isGiant) {
            show(relief, cutRests);
            if (relief.out > 0) keepFree(earth->placeOf(relief.place), giantRoom);
        }
    for (auto& [cell, relief] : strewn)
        if (!relief.isGiant) show(relief, cutRests);
    taken.clear();
}

// Taken places count from their edge: one of 1.6 m whose middle is 3 m away leaves 1.4, and inside
// it the room is below 0.
float Reliefs::roomAt(vec3 place) const {
    float room = std::min(earth->toHole(place), earth->toBurrow(place));
    for (const vec4& other : taken) room = std::min(room, glm::distance(vec3(other), place) - other.w);
    return room;
}

// They give way to holes, and treasure lies upon them.
float Reliefs::roomForGiant(vec3 middle) const {
    const vec3 aside = glm::cross(axisUp, earth->toEye()) * giantRoom, up = axisUp * giantRoom;
    // More than show asks for to let all be seen, so starting at 1 hides nothing.
    float room = 1;
    for (const vec3 way : {vec3(0), aside, -aside, up, -up})
        room = std::min({room, earth->toHole(middle + way), earth->toBurrow(middle + way)});
    return room;
}

void Reliefs::showNear(vec2 hero) {
    // With the hero at 0, columns run from -5 to 4 and rows from -4 to 3.
    const ivec2 low = glm::floor((hero - reach) / cellSize), high = glm::floor((hero + reach) / cellSize);
    // A model still being made asks for another round although the range is the same.
    if (low == first && high == last && !std::exchange(waits, false)) return;
    first = low, last = high;
    std::erase_if(strewn, [&](const auto& one) {
        const auto [x, y] = one.first;
        const bool isNear = x >= first.x && x <= last.x && y >= first.y && y <= last.y;
        if (!isNear) worldRenderer().models.remove(one.second.drawn);
        return !isNear;
    });
    for (int x = first.x; x <= last.x; x++)
        for (int y = first.y; y <= last.y; y++)
            if (!strewn.contains({x, y})) strew({x, y});
}

void Reliefs::strew(Cell cell) {
    // Seeded by the cell, so the same relief is there when he comes back. The order of the draws
    // below is part of that: one more in between changes all that follow. The inner cast keeps a
    // negative row out of the column's half.
    Random chance(uint64_t(uint32_t(cell.first)) << 32 | uint32_t(cell.second));
    constexpr float taken = 0.6f; // of all places
    if (chance.range(0.f, 1.f) > taken) return;
    Relief one;
    // Staying in the middle half of the cell keeps neighbours at least half a cell apart, 1.15 m
    // across or 0.95 m up.
    one.place =
        (vec2(cell.first, cell.second) + vec2(chance.range(0.25f, 0.75f), chance.range(0.25f, 0.75f))) * cellSize;
    const EarthLayer& layer = earth->layerAt(one.place.y);
    if (layer.sticks.empty()) return;
    constexpr float giants = 0.05f; // of all
    one.isGiant = chance.range(0.f, 1.f) < giants;
    const std::string& model = one.isGiant ? layer.sticks.front() : chance.pick(layer.sticks);
    // Nothing is stored, so the cell counts as empty and is tried again in the next frame.
    if (!ModelRenderer::expect(model)) return void(waits = true);
    one.look = {.glow = 0.3f, .layer = uint8_t(object().layer()), .castsShadow = false}; // as lit as the earth there
    const auto mesh = ModelRenderer::meshOf(model, one.look);
    if (!mesh) return;
    one.size = one.isGiant ? giantSize : chance.range(0.9f, 1.4f);
    one.turn = angleAxis(chance.range(-30.f, 30.f), axisForward);
    one.tint = mix(Color(), layer.light, 0.35f);
    // Has no size until show moves it for the first time.
    one.drawn = worldRenderer().models.add(mesh, one.look, mat4(0));
    strewn.emplace(cell, std::move(one));
}

void Reliefs::show(Relief& relief, bool cutRests) const {
    constexpr float crust = 0.15f, free = 0.7f; // metres from the next hole: nothing is left, all is seen
    constexpr float pace = 4;                   // of its size a second
    const vec3 place = earth->placeOf(relief.place);
    const float around = relief.isGiant ? roomForGiant(place) : roomAt(place);
    // Half of it is out with 0.425 m of room: 0.275 of the 0.55 between crust and free.
    const float room = clamp01((around - crust) / (free - crust));
    const float before = std::exchange(relief.out, moveTowards(relief.out, room, gameClock.deltaTime * pace));
    if (cutRests && relief.out == before) return;
    const mat4 turn = glm::mat4_cast(facing * relief.turn);
    const vec3 size(relief.size, relief.size, relief.isGiant ? 0.45f : relief.size); // giants lie flat
    worldRenderer().models.move(relief.drawn,
                                glm::translate(mat4(1), place) * turn * glm::scale(mat4(1), size * relief.out));
    // As dim as the cut; in steps, so that most frames change no look.
    const float light = std::round(lerp(0.95f, 0.6f, glm::distance(place, earth->point()) / 10) * 12) / 12;
    if (light == std::exchange(relief.light, light)) return;
    // Starts from the tint kept aside, not from the last look, or it would grow darker with every
    // change.
    relief.look.tint = mix(Color(0, 0, 0), relief.tint, light);
    worldRenderer().models.setLook(relief.drawn, relief.look);
}
