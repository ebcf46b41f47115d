#include "engine/render/world/WallSights.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/render/world/ModelRenderer.h"

DESCRIBE(SunkenLayer) { NEEDED(models) }
DESCRIBE(SunkenThings) { NEEDED(layers) }
DESCRIBE(WallSights) {
    NEEDED(_things)
    FIELDS(_place, _size)
    OPERATIONS(count)
    d.order(3); // after the earth was cut
}

static const char* const hollow = "sunken/hollow";

void WallSights::onCreate() {
    ModelRenderer::expect(hollow);
    Random dice = gameRandom; // leaves the game's own chance alone
    for (const SunkenLayer& layer : _things->layers) turns.push_back(size_t(dice.range(0, int(layer.models.size()))));
    expectNext(0);
    earth = get<EarthCut>();
    ground = get<TerrainRuntime>();
    ground->modified.add(this, [this](const TerrainEdit& edit, const Bounds&) {
        removeIf([this](const Sight& one) { return !holds(one); });
        if (edit.action != TerrainAction::Dig) return;
        if (!earth->isWide()) return void(first = edit);
        for (Sight& one : bare)
            if (glm::distance(one.place, edit.position) < edit.size + one.size) one.stirredAt = gameClock.time;
        layBare(edit.position, edit.size);
    });
}

const std::string& WallSights::next(size_t layer) const {
    const std::vector<std::string>& models = _things->layers[layer].models;
    return models[turns[layer] % models.size()];
}

void WallSights::expectNext(size_t layer) const {
    if (layer < turns.size()) ModelRenderer::expect(next(layer));
}

void WallSights::removeIf(const std::function<bool(const Sight&)>& isGone) {
    std::erase_if(bare, [&](const Sight& one) {
        const bool goes = isGone(one);
        if (goes)
            for (const Sight::Part& part : one.parts) worldRenderer().models.remove(part.drawn);
        return goes;
    });
}

void WallSights::onAfterFrame() {
    if (first && earth->isWide()) {
        layBare(first->position, first->size);
        first.reset();
    }
    for (Sight& one : bare) {
        showFromFront(one);
        const bool wasNear =
            std::exchange(one.isNear, glm::distance(earth->onCut(one.place), earth->point()) < one.size);
        if (one.isNear && !wasNear) one.stirredAt = gameClock.time;
        stir(one);
    }
}

// From the lawn, or when the eye has turned, one would look onto their backs. Before the cut they would hide the hero.
void WallSights::showFromFront(Sight& one) const {
    constexpr float aside = 0.5f, half = 0.45f; // cosine of 60 degrees; of its size
    const float facing = glm::dot(one.out, earth->toEye());
    const float nearest = earth->before(one.place) + half * one.size * std::sqrt(std::max(0.f, 1 - facing * facing));
    const bool isSeen = one.isWhole && earth->isWide() && facing > aside && nearest < 0;
    if (isSeen == one.parts[0].look.shown) return;
    for (Sight::Part& part : one.parts) {
        part.look.shown = isSeen;
        worldRenderer().models.setLook(part.drawn, part.look);
    }
}

void WallSights::stir(Sight& one) const {
    constexpr float rocks = 9, swells = 0.12f, swings = 3.5f, calms = 3.5f; // degrees; part of its size; a second
    constexpr double lasts = 1.5;                                           // seconds
    const double since = gameClock.time - one.stirredAt;
    if (since > lasts) return;
    const float swing = std::sin(float(since) * swings * 2 * pi) * std::exp(-calms * float(since));
    worldRenderer().models.move(one.parts[1].drawn, glm::translate(mat4(1), one.place) *
                                                        glm::mat4_cast(angleAxis(rocks * swing, one.out)) *
                                                        glm::scale(mat4(1), vec3(1 + swells * swing)) *
                                                        glm::translate(mat4(1), -one.place) * one.rest);
}

bool WallSights::holds(const Sight& one) const {
    constexpr float in = 0.15f, before = 0.4f; // metres
    return ground->field().solid(one.place - one.out * in) && !ground->field().solid(one.place + one.out * before);
}

// What hangs in a hole next door would show a half of itself past the earth between both.
bool WallSights::isWhole(const Sight& one) const {
    constexpr float side = 0.45f, lifted = 0.25f; // of its size: where it ends, and so far out of the wall
    const vec3 across = glm::cross(axisUp, one.out) * one.size;
    return std::ranges::all_of(std::array{-side, side}, [&](float aside) {
        const vec3 edge = one.place + across * aside + one.out * lifted * one.size;
        const float toCut = -earth->before(edge);
        float distance;
        vec3 normal;
        return toCut <= 0 || !ground->field().ray(edge, earth->toEye(), toCut, distance, normal);
    });
}

void WallSights::layBare(vec3 hole, float radius) {
    for (Sight& one : bare) one.isWhole = isWhole(one);
    const float part = clamp01(earth->depthOf(hole.y) / earth->depth());
    const size_t layer = std::min(size_t(part * float(turns.size())), turns.size() - 1);
    if (!ModelRenderer::expect(next(layer))) return; // the next hole shows it

    constexpr float golden = 0.618f, least = 0.6f; // so no two holes on end look alike
    const float small = glm::fract(float(holes++) * golden);
    const vec3 toEye = earth->toEye(), right = glm::cross(axisUp, toEye);
    const bool isFirst = earth->depthOf(hole.y) < radius; // the lawn leaves room for less, lower down
    const float up = isFirst ? -0.4f : _place.y;
    const vec3 middle = hole + (right * side * _place.x * (0.5f + small) + axisUp * up) * radius;
    float distance;
    vec3 normal;
    if (!ground->field().ray(middle, -toEye, radius + 1, distance, normal)) return;
    const vec3 place = middle - toEye * distance;
    const float high = isFirst ? 0.3f : 0.8f; // radii, like the next: there a wall goes on, but not the floor of a hall
    constexpr float behind = 0.3f;
    if (!ground->field().solid(place + (axisUp * high - toEye * behind) * radius)) return;
    const float size = _size * radius * (isFirst ? least : glm::mix(1.f, least, small));
    removeIf([&](const Sight& one) { // the blast has taken it along
        constexpr float rim = 0.65f; // part of a hollow's size
        return glm::distance(one.place, place) < rim * (size + one.size);
    });
    show(next(layer), place, normalized(hole - place), size);
    side = -side;
    turns[layer]++;
    expectNext(layer);
    expectNext(layer + 1);
}

void WallSights::show(const std::string& model, vec3 place, vec3 out, float size) {
    ModelLook look{.glow = 0.2f, .layer = uint8_t(object().layer()), .castsShadow = false, .givesWay = false};
    ModelLook around = look;
    const auto thing = ModelRenderer::meshOf(model, look), wall = ModelRenderer::meshOf(hollow, around);
    if (!thing || !wall) return;
    constexpr float paler = 0.2f, dusty = 0.35f;  // than the earth; by its colour
    constexpr float lifted = 0.05f, held = 0.12f; // sizes out of the wall: the hollow, and the back of what is in it
    constexpr float tilt = 8, deep = 0.3f;        // degrees; of a thing's longest side, or it would stand out too far
    const Color soil = earth->layerAt(place.y).light;
    around.tint = mix(soil, Color(), paler);
    look.tint = mix(Color(), soil, dusty);
    const Bounds& box = thing->bounds;
    const vec3 back(box.center().x, box.center().y, box.min.z);
    const float longest = std::max(box.size().x, box.size().y);
    const vec3 room = glm::mix(vec3(1), box.size() / longest, 0.4f) * size; // a little wider for what is wide
    const auto at = [&](float lift) {
        return glm::translate(mat4(1), place + out * lift * size) * glm::mat4_cast(lookRotation(out));
    };
    const mat4 hollowAt = at(lifted) * glm::scale(mat4(1), vec3(room.x, room.y, size));
    const mat4 thingAt = at(held) * glm::mat4_cast(angleAxis(tilt * side, axisForward)) *
                         glm::scale(mat4(1), vec3(1, 1, deep * longest / box.size().z) * size / longest) *
                         glm::translate(mat4(1), -back);
    ModelDrawer& drawer = worldRenderer().models;
    bare.push_back({.place = place,
                    .out = out,
                    .size = size,
                    .rest = thingAt,
                    .parts = {{{drawer.add(wall, around, hollowAt), around}, {drawer.add(thing, look, thingAt), look}}},
                    .stirredAt = gameClock.time});
}
