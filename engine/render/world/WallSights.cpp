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
        if (edit.action != TerrainAction::Dig) return fromLawn.clear();
        if (!earth->isWide()) return fromLawn.push_back(edit);
        for (Sight& one : bare)
            if (glm::distance(one.spot.place, edit.position) < edit.size + one.size) one.stirredAt = gameClock.time;
        constexpr float throws = 10; // metres: what bursts farther from him is no bomb of his
        if (glm::distance(edit.position, earth->point()) < throws) layBare(edit.position, edit.size);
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
    if (!std::exchange(isOpen, earth->isWide()) && isOpen) turnToEye();
    if (isOpen && !fromLawn.empty()) {
        const TerrainEdit his = *std::ranges::min_element(
            fromLawn, {}, [this](const TerrainEdit& edit) { return glm::distance(edit.position, earth->point()); });
        fromLawn.clear();
        layBare(his.position, his.size);
    }
    constexpr float step = 0.5f; // metres that the cut has gone with him
    if (isOpen && std::abs(earth->before(notedAt)) > step) noteWhole();
    for (Sight& one : bare) {
        showFromFront(one);
        const bool wasNear =
            std::exchange(one.isNear, glm::distance(earth->onCut(one.spot.place), earth->point()) < one.size);
        if (one.isNear && !wasNear) one.stirredAt = gameClock.time;
        stir(one);
    }
}

// Whoever comes back may look from another side: then all of it lies in the walls that he sees now.
void WallSights::turnToEye() {
    for (Sight& one : bare) {
        const std::optional<Spot> spot = behind(one.hole);
        if (!spot) continue;
        one.spot = *spot;
        settle(one);
    }
    noteWhole();
}

void WallSights::noteWhole() {
    notedAt = earth->point();
    for (auto one = bare.begin(); one != bare.end(); ++one)
        one->isWhole = isWhole(*one) && std::none_of(one + 1, bare.end(), [&](const Sight& newer) {
                           return isCrowded(newer, one->spot.place, one->size);
                       });
}

// From the lawn, or when the eye has turned, one would look onto their backs. Whoever walks up to one sees it whole or
// not at all.
void WallSights::showFromFront(Sight& one) const {
    constexpr float aside = 0.5f, over = 0.3f; // cosine of 60 degrees; of its size, that may lie before the cut
    const float facing = glm::dot(one.spot.out, earth->toEye());
    const float nearest =
        earth->before(one.spot.place) + over * one.size * std::sqrt(std::max(0.f, 1 - facing * facing));
    const bool isSeen = one.isWhole && isOpen && facing > aside && nearest < 0;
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
    const auto& [place, out] = one.spot;
    worldRenderer().models.move(one.parts[1].drawn, glm::translate(mat4(1), place) *
                                                        glm::mat4_cast(angleAxis(rocks * swing, out)) *
                                                        glm::scale(mat4(1), vec3(1 + swells * swing)) *
                                                        glm::translate(mat4(1), -place) * one.rest);
}

bool WallSights::holds(const Sight& one) const {
    constexpr float in = 0.15f, before = 0.4f; // metres
    const auto& [place, out] = one.spot;
    return ground->field().solid(place - out * in) && !ground->field().solid(place + out * before);
}

// What hangs in a hole next door would show a half of itself past the earth between both.
bool WallSights::isWhole(const Sight& one) const {
    constexpr float side = 0.45f, lifted = 0.25f; // of its size: where it ends, and so far out of the wall
    const auto& [place, out] = one.spot;
    const vec3 across = glm::cross(axisUp, out) * one.size;
    return std::ranges::all_of(std::array{-side, side}, [&](float aside) {
        const vec3 edge = place + across * aside + out * lifted * one.size;
        const float toCut = -earth->before(edge);
        float distance;
        vec3 normal;
        return toCut <= 0 || !ground->field().ray(edge, earth->toEye(), toCut, distance, normal);
    });
}

bool WallSights::isCrowded(const Sight& one, vec3 place, float size) {
    constexpr float rim = 0.65f; // part of a hollow's size
    return glm::distance(one.spot.place, place) < rim * (size + one.size);
}

void WallSights::layBare(vec3 hole, float radius) {
    noteWhole();
    constexpr float floor = 1.3f; // radii; one without a floor has opened a hall, whose ceiling would cut things off
    if (!ground->field().solid(hole - axisUp * floor * radius)) return;
    const float part = clamp01(earth->depthOf(hole.y) / earth->depth());
    const size_t layer = std::min(size_t(part * float(turns.size())), turns.size() - 1);
    if (!ModelRenderer::expect(next(layer))) return; // the next hole shows it

    constexpr float golden = 0.618f, least = 0.6f; // so no two holes on end look alike
    const float small = glm::fract(float(holes++) * golden);
    const float aside = side * _place.x * (0.5f + small);
    // Under the lawn there is room for less, lower down; an older hole beside it may have left one side of the wall.
    constexpr float low = -0.4f, wall = 0.3f;
    const std::array<Hole, 4> rooms{{{hole, radius, {aside, _place.y}},
                                     {hole, radius, {-aside, _place.y}},
                                     {hole, radius, {aside, low}, wall},
                                     {hole, radius, {-aside, low}, wall}}};
    const auto its = std::ranges::find_if(rooms, [this](const Hole& room) { return behind(room).has_value(); });
    if (its == rooms.end()) return;
    const Spot spot = *behind(*its);
    const float size = _size * radius * (its->wall == wall ? least : glm::mix(1.f, least, small));
    removeIf([&](const Sight& one) { return isCrowded(one, spot.place, size); }); // the blast has taken it along
    show(next(layer), *its, spot, size);
    side = -std::copysign(1.f, its->beside.x);
    turns[layer]++;
    expectNext(layer);
    expectNext(layer + 1);
}

// Where the wall is that one sees past the middle of a hole; none where it is open.
std::optional<WallSights::Spot> WallSights::behind(const Hole& hole) const {
    const vec3 toEye = earth->toEye(), right = glm::cross(toEye, axisUp);
    const vec3 from = hole.middle + (right * hole.beside.x + axisUp * hole.beside.y) * hole.radius;
    float distance;
    vec3 normal;
    if (!ground->field().ray(from, -toEye, hole.radius + 1, distance, normal)) return {};
    const vec3 place = from - toEye * distance;
    constexpr float behind = 0.3f; // radii
    if (!ground->field().solid(place + (axisUp * hole.wall - toEye * behind) * hole.radius)) return {};
    return Spot{place, normalized(hole.middle - place)};
}

void WallSights::show(const std::string& model, const Hole& hole, const Spot& spot, float size) {
    ModelLook look{
        .glow = 0.2f, .layer = uint8_t(object().layer()), .castsShadow = false, .givesWay = false, .sunken = true};
    ModelLook around = look;
    const auto thing = ModelRenderer::meshOf(model, look), wall = ModelRenderer::meshOf(hollow, around);
    if (!thing || !wall) return;
    constexpr float paler = 0.2f, dusty = 0.35f; // than the earth; by its colour
    const Color soil = earth->layerAt(spot.place.y).light;
    around.tint = mix(soil, Color(), paler);
    look.tint = mix(Color(), soil, dusty);
    ModelDrawer& drawer = worldRenderer().models;
    bare.push_back({.hole = hole,
                    .spot = spot,
                    .size = size,
                    .box = thing->bounds,
                    .parts = {{{drawer.add(wall, around, mat4(1)), around}, {drawer.add(thing, look, mat4(1)), look}}},
                    .stirredAt = gameClock.time});
    settle(bare.back());
}

void WallSights::settle(Sight& one) const {
    constexpr float lifted = 0.05f, held = 0.12f; // sizes out of the wall: the hollow, and the back of what is in it
    constexpr float tilt = 8, deep = 0.3f;        // degrees; of a thing's longest side, or it would stand out too far
    const Bounds& box = one.box;
    const float size = one.size, longest = std::max(box.size().x, box.size().y);
    const vec3 back(box.center().x, box.center().y, box.min.z);
    const vec3 room = glm::mix(vec3(1), box.size() / longest, 0.4f) * size; // a little wider for what is wide
    const auto at = [&](float lift) {
        return glm::translate(mat4(1), one.spot.place + one.spot.out * lift * size) *
               glm::mat4_cast(lookRotation(one.spot.out));
    };
    const float leans = std::copysign(tilt, one.hole.beside.x);
    one.rest = at(held) * glm::mat4_cast(angleAxis(leans, axisForward)) *
               glm::scale(mat4(1), vec3(1, 1, deep * longest / box.size().z) * size / longest) *
               glm::translate(mat4(1), -back);
    ModelDrawer& drawer = worldRenderer().models;
    drawer.move(one.parts[0].drawn, at(lifted) * glm::scale(mat4(1), vec3(room.x, room.y, size)));
    drawer.move(one.parts[1].drawn, one.rest);
}
