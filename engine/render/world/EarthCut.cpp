#include "engine/render/world/EarthCut.h"

#include "engine/base/Clock.h"
#include "engine/base/Ease.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/passes/WorldRenderer.h"
#include "engine/scene/Frame.h"
#include "engine/scene/World.h"

DESCRIBE(EarthCut) {
    FIELDS(_look, _depth)
    OPERATIONS(isOpen)
    d.order(2); // after the ground is shown, and after the camera has moved
}

namespace {
const Frame::Part showing(Phase::FrameEnd, EarthCut::showPresent);
const vec3 toSoles{0, -0.5f, 0}, hips{0, 0.7f, 0}, chest{0, 1.2f, 0};
} // namespace

Ref<EarthCut> EarthCut::present() {
    const Ref<EarthCut> running = World::running<EarthCut>();
    return running && running->isWhole() ? running : nullptr;
}

void EarthCut::onCreate() {
    ground = get<TerrainRuntime>();
    shown = get<TerrainRenderer>();
    if (!isWhole()) return;
    paint();
    ground->modified.add(this, [](const TerrainEdit&, const Bounds& box) { worldRenderer().earth.edited(box); });
}

void EarthCut::paint() {
    shown->patch().paint = EarthPaint(*_look, object().position().y, _depth);
    repainted(*_look);
}

void EarthCut::onEnable() {
    if (isWhole()) worldRenderer().earth.show(&shown->patch(), ground->sharedField());
}

void EarthCut::onDisable() {
    opening = 0;
    if (!World::running<EarthCut>()) worldRenderer().earth.show(nullptr, nullptr); // or the next one is shown already
}

vec2 EarthCut::strewnAt(vec3 place) const { return {glm::dot(place - cut.soles, cut.right()) + cut.shift, place.y}; }
vec3 EarthCut::placeOf(vec2 strewn) const {
    const vec3 place = cut.soles + cut.right() * (strewn.x - cut.shift);
    return onCut({place.x, strewn.y, place.z});
}

float EarthCut::toHole(vec3 place) const {
    if (!ground) return 1;
    const TerrainField& field = ground->field();
    return clamp01(field.covers(place) ? -field.distanceAt(place) : object().position().y - place.y);
}

bool EarthCut::hides(const SceneObject& hidden) const {
    Ref<Camera> camera = Camera::main();
    if (!camera || !ground) return false;
    const vec3 from = hidden.position() + toSoles + hips, way = camera->object().position() - from;
    float distance;
    vec3 normal;
    return ground->field().ray(from, normalized(way), glm::length(way), distance, normal);
}

float EarthCut::radiusOn(vec3 hole, float radius) const {
    return std::sqrt(std::max(0.f, radius * radius - before(hole) * before(hole)));
}

vec3 EarthCut::seenOnCut(vec3 place, float metres) const {
    const Ref<Camera> camera = Camera::main();
    const vec3 eye = camera ? camera->view().position : place;
    const float way = before(eye) - before(place);
    return way > 0 ? lerp(place, eye, (metres - before(place)) / way) : place;
}

std::optional<vec3> EarthCut::inHole(vec3 middle, float radius) const {
    constexpr float far = 1, step = 0.05f, overSoles = 2; // metres
    const vec3 towards = normalized(onCut(cut.soles + axisUp * overSoles) - onCut(middle));
    for (float way = 0; way < far; way += step) {
        const vec3 next = middle + towards * way;
        if (toHole(onCut(next)) == 0 && toHole(onCut(next - axisUp * radius)) == 0) return next;
    }
    return {};
}

float EarthCut::toBurrow(vec3 place) const {
    constexpr float tail = 1.5f; // metres above its middle
    float least = INFINITY;
    for (const EarthFace::Burrow& one : burrows) {
        const vec3 nearest = one.place + axisUp * glm::clamp(place.y - one.place.y, 0.f, one.hasTail ? tail : 0);
        least = std::min(least, glm::distance(place, nearest) - one.radius);
    }
    return least;
}

// As far before him as the floor goes on: where it rises, earth would hide his feet from the eye, which looks down a
// little, and where it falls, he would stand over the rim. In a narrow shaft the cut still goes through the air.
float EarthCut::roomBefore(vec3 soles) const {
    constexpr float step = 0.1f, high = 0.6f, low = 0.4f, falls = 0.3f; // metres
    constexpr float looksDown = 0.3f;                                   // metres for each
    const vec3 toes = cut.toEye * 0.15f + axisUp * 0.1f;
    const TerrainField& field = ground->field();
    float toFloor, free = 0;
    vec3 normal;
    const bool stands = field.ray(soles + axisUp * high, -axisUp, high + low, toFloor, normal);
    const vec3 floor = soles + axisUp * (high - toFloor);
    for (; free < EarthFace::inFront; free += step) {
        const vec3 way = cut.toEye * (free + step), next = soles + way + chest;
        if (field.solid(next) || !field.covers(next + cut.toEye)) return stands ? free : widest(soles + chest, free);
        const bool rises = field.solid(floor + way + toes + axisUp * (looksDown * free));
        if (stands && (rises || !field.solid(floor + way - axisUp * falls))) return free;
    }
    return EarthFace::inFront;
}

// Whoever has the wall of his shaft before him is shown in the midst of it, not in a small ring in solid earth.
float EarthCut::widest(vec3 hero, float room) const {
    constexpr float farthest = -0.7f, step = 0.1f, more = 0.05f; // metres
    float width = widthAt(hero + cut.toEye * room);
    while (room > farthest) {
        const float next = widthAt(hero + cut.toEye * (room - step));
        if (next < width + more) break;
        width = next;
        room -= step;
    }
    return room;
}

// Of the hole that the cut would show there.
float EarthCut::widthAt(vec3 middle) const {
    constexpr float far = 3; // metres
    float width = 0;
    for (const vec3 side : {cut.right(), -cut.right()}) {
        float distance = far;
        vec3 normal;
        ground->field().ray(middle, side, far, distance, normal);
        width += distance;
    }
    return width;
}

void EarthCut::onAfterFrame() {
    constexpr float opens = 0.4f, closes = 0.2f, nearer = 12, back = 2; // seconds; metres a second
    const float dt = gameClock.deltaTime;
    if (wanted) hero = wanted;
    opening = moveTowards(opening, wanted ? 1 : 0, dt / (wanted ? opens : closes));
    Ref<Camera> camera = Camera::main();
    if (!hero || !camera || !ground) opening = 0;
    if (opening == 0 && next) {
        _look = std::exchange(next, nullptr);
        paint();
    }
    if (opening == 0) return;

    const View eye = camera->view();
    const vec3 soles = hero->position() + toSoles;
    const vec3 toEye = normalized((eye.rotation * -axisForward) * vec3(1, 0, 1));
    cut.shift += glm::dot(soles - cut.soles, cut.right());
    cut.soles = soles;
    if (glm::length(toEye) > 0.5f) cut.toEye = toEye;
    const float toSeen = alsoSeen ? std::max(glm::dot(*alsoSeen - soles, cut.toEye), 0.f) : EarthFace::inFront;
    const float free = std::min(roomBefore(soles), toSeen);
    room = opening < 1 ? free : moveTowards(room, free, (free < room ? nearer : back) * dt);
    // It runs up to him from the eye, more and more slowly, or it would be there at a stroke.
    const float far = std::max(glm::dot(eye.position - soles, cut.toEye), room);
    cut.point = soles + cut.toEye * lerp(far, room, ease(Ease::OutCubic, opening));
}

void EarthCut::showPresent() {
    const Ref<EarthCut> now = present();
    if (!now) return;
    EarthFace& earth = worldRenderer().earth;
    earth.settle();
    earth.isCut = now->isOpen();
    earth.cut = now->cut;
    earth.burrows = std::exchange(now->burrows, {});
}
