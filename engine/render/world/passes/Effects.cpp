/*
 * Collects flat shapes of light and colour for one picture and draws them in two batches. begin()
 * takes the view and the plane of the cut and empties the lists, so it comes before anything is
 * added. Cards, ribbons and decals all become quads of six vertices relative to the eye, with the
 * kind of effect in each vertex, so that one shader serves them all. drawDecals() keeps the order
 * in which they were added, while drawCards() sorts from far to near first.
 */
#include "engine/render/world/passes/Effects.h"

#include "engine/render/gpu/Draw.h"
#include "engine/render/world/passes/FrameBlock.h"

namespace {
// Fog takes strength away instead of mixing in its own colour, which would make light that adds
// glow with fog. It is worked out at the corners and blended between them.
const char* const vertexSource = R"(
layout(location = 0) in vec3 place;
layout(location = 1) in vec2 at;
layout(location = 2) in vec4 color;
layout(location = 3) in uvec3 kind;
out vec2 vAt;
out vec3 vPlace;
out vec4 vColor;
out float vFar;
flat out uvec3 vKind;

void main() {
    vAt = at;
    vPlace = place;
    vColor = color;
    vKind = kind;
    vFar = exp(-fog.w * fogginess(place) * max(length(place) - fogStart.x, 0.0)) * leftInMilk(place);
    gl_Position = toClip * vec4(place, 1.0);
}
)";

// The numbers of vKind.x follow the order of EffectKind, with the last branch for Crack, so a new
// kind needs its place in both. The colour goes out already multiplied by alpha. Paint that adds
// writes an alpha of 0: under a blend of one and one minus source alpha, what is behind stays
// whole and light comes on top. Paint that spares the hero fades to a fifth near the line of sight
// to him.
const char* const fragmentSource = R"(
in vec2 vAt;
in vec3 vPlace;
in vec4 vColor;
in float vFar;
flat in uvec3 vKind;
out vec4 picture;

float chance(float seed) {
    return fract(sin(seed * 12.99 + 1.0) * 437.6);
}
// How far an arm of a crack has strayed from its way: straight from knot to knot, none at its root.
float zigzag(float along, float arm) {
    float knots = along * 8.0, knot = floor(knots), seed = arm * 9.0 + knot;
    return (mix(chance(seed), chance(seed + 1.0), knots - knot) - 0.5) * min(along, 0.4) * 0.7;
}

void main() {
    vec2 p = vAt, q = abs(vAt);
    float round = max(1.0 - dot(p, p), 0.0), shape, core = 0.0;
    vec3 color = vColor.rgb;
    if (vKind.x == 0u) { // glow
        shape = round * round;
    } else if (vKind.x == 1u) { // sparkle: four points and a halo
        vec2 points = pow(max(1.0 - q, 0.0), vec2(3.0)) * exp(-q.yx * q.yx * 900.0 / (1.0 + 60.0 * q));
        core = min(points.x + points.y + 1.6 * exp(-dot(p, p) * 60.0), 1.0);
        shape = max(core, 0.35 * pow(round, 6.0));
    } else if (vKind.x == 2u) { // ribbon
        core = smoothstep(0.42, 0.05, q.x);
        shape = smoothstep(1.0, 0.25, q.x);
    } else if (vKind.x == 3u) { // blob
        shape = smoothstep(0.0, 0.85, round);
    } else if (vKind.x == 4u) { // ray: narrow where it starts
        float along = p.y * 0.5 + 0.5;
        shape = smoothstep(1.0, 0.0, q.x / (0.12 + 0.88 * along)) * (1.0 - along) * smoothstep(0.0, 0.06, along);
    } else if (vKind.x == 5u) { // ring
        float radius = length(p);
        shape = smoothstep(1.0, 0.93, radius) * smoothstep(0.72, 0.9, radius);
    } else if (vKind.x == 6u) { // plain
        shape = 1.0;
    } else if (vKind.x == 7u) { // rainbow: violet inside, red outside
        const vec3 colors[7] = vec3[7](vec3(0.79, 0.65, 1.0), vec3(0.68, 0.72, 1.0), vec3(0.65, 0.88, 1.0),
                                       vec3(0.70, 0.95, 0.80), vec3(1.0, 0.93, 0.65), vec3(1.0, 0.80, 0.62),
                                       vec3(1.0, 0.62, 0.66));
        float band = clamp((length(p) - 0.76) / 0.22, 0.0, 1.0) * 6.0, part = fract(band);
        color = mix(colors[int(band)], colors[min(int(band) + 1, 6)], smoothstep(0.35, 0.65, part));
        shape = smoothstep(0.74, 0.78, length(p)) * smoothstep(1.0, 0.96, length(p));
    } else { // crack: seven arms, no two as long; they turn sharply and fork
        const float arms = 7.0, circle = 6.2832;
        float turns = atan(p.y, p.x) / circle * arms, arm = mod(floor(turns), arms);
        float off = (fract(turns) - 0.5) * circle / arms;
        vec2 at = length(p) * vec2(cos(off), sin(off));
        float reach = 0.5 + 0.5 * chance(arm), fork = 0.4 * reach, side = chance(arm + 50.0) < 0.5 ? -0.75 : 0.75;
        float bent = at.y - zigzag(at.x, arm), along = at.x - fork;
        float trunk = 0.085 * max(1.0 - at.x / reach, 0.0) - abs(bent);
        float twig = along < 0.0 ? -1.0 : 0.03 * (1.0 - along / (0.35 * reach)) - abs(bent - side * along);
        shape = smoothstep(0.0, 0.006, max(trunk, twig));
    }
    color = mix(color, vec3(1.0), core * 0.85);
    float alpha = shape * vColor.a * vFar, far = length(heroMiddle.xyz);
    if (vKind.z == 1u && far > 0.0)
        alpha *= mix(0.2, 1.0, smoothstep(0.3, 1.3, besideHero(vPlace, far, dot(vPlace, heroMiddle.xyz) / far)));
    picture = vec4(color * alpha, vKind.y == 1u ? 0.0 : alpha);
}
)";
constexpr float onGround = 0.3f; // metres before the cut that leave out what lies there
} // namespace

// The plane is in world space: its normal towards the eye, and in w its distance along that
// normal.
void Effects::begin(const View& newView, vec4 newFront) {
    view = newView;
    front = newFront;
    alongCut = lookRotation(-vec3(front));
    seen = Frustum(view);
    decals.clear();
    cards.clear();
}

// Subtracting the eye here keeps the numbers small, so that floats stay precise far from the
// origin of the world.
Effects::Vertex Effects::vertex(vec3 place, vec2 at, const Paint& paint) const {
    return {place - view.position, at, packed(paint.color), uint8_t(paint.kind), paint.adds, paint.spares, {}};
}

void Effects::quad(std::vector<Quad>& list, vec3 center, vec3 right, vec3 up, const Paint& paint) {
    // The sum of both lengths is no less than the way to a corner, so the test can't drop a quad
    // that still reaches into view.
    if (!seen.sees(center, glm::length(right) + glm::length(up))) return;
    Vertex a = vertex(center - right - up, {-1, -1}, paint), b = vertex(center - right + up, {-1, 1}, paint),
           c = vertex(center + right + up, {1, 1}, paint), d = vertex(center + right - up, {1, -1}, paint);
    // Corners 0 and 2 must lie opposite each other, as drawCards() finds the middle from them.
    list.push_back({a, b, c, a, c, d});
}

// A negative number of metres moves the limit behind the plane. Without a plane the distance comes
// out as 0, so nothing is left out for limits of 0 or more.
bool Effects::isLeftOut(vec3 center, float metres) const { return glm::dot(center, vec3(front)) - front.w > metres; }

void Effects::card(vec3 center, vec2 size, const Paint& paint, float turn, float towards) {
    vec3 toEye = view.position - center;
    float distance = glm::length(toEye);
    // What shines behind things comes before gum and glass.
    const bool behind = paint.kind == EffectKind::Ray || paint.kind == EffectKind::Rainbow;
    const float flies = behind ? onGround : 2; // metres: what flies about the hero may come out of the cut
    // A card right at the eye has no direction to face, and the divisions by its distance below
    // would fail.
    if (distance < 0.01f || isLeftOut(center, flies)) return;
    constexpr float inHole = 4; // metres behind the cut; what flashes further back mustn't shine through the earth
    const bool isBehindEarth = front != vec4(0) && !isLeftOut(center, -inHole);
    // At most 0.6 of the way, so a card can't reach the eye. From 10 metres, 3 towards it leaves 7
    // and a size of 0.7; asking for 8 gives 6 and a size of 0.4.
    float nearer = isBehindEarth ? 0 : std::min(towards, distance * 0.6f);
    center += toEye / distance * nearer;
    size *= 1 - nearer / distance; // looks as large as before
    // Asked after the shift, since a card from just behind the cut may have come out before it.
    const bool isOnCut = front != vec4(0) && isLeftOut(center, 0);
    const quat facing = (isOnCut ? alongCut : view.rotation) * angleAxis(turn, axisForward);
    vec3 right = facing * vec3(size.x / 2, 0, 0), up = facing * vec3(0, size.y / 2, 0);
    quad(behind ? decals : cards, center, right, up, paint);
}

// Each inner point shares its two vertices between the pieces on both sides, so the band has no
// gaps at bends. Spans that are too short, or fewer than two points, add nothing.
void Effects::ribbon(std::span<const vec3> points, std::span<const float> widths, std::span<const Color> colors,
                     bool adds) {
    if (points.size() < 2 || widths.size() < points.size() || colors.size() < points.size()) return;
    Vertex left{}, right{};
    for (size_t i = 0; i < points.size(); i++) {
        // Runs from the point before to the point after; at both ends the point itself stands in
        // for its missing neighbour.
        vec3 direction = points[std::min(i + 1, points.size() - 1)] - points[i ? i - 1 : 0];
        // At right angles to the path and to the line of sight, so the band turns its flat side to
        // the eye.
        vec3 side = normalized(glm::cross(direction, points[i] - view.position)) * (widths[i] / 2);
        Paint paint{colors[i], EffectKind::Ribbon, adds};
        Vertex nextLeft = vertex(points[i] - side, {-1, 0}, paint);
        Vertex nextRight = vertex(points[i] + side, {1, 0}, paint);
        // Opposite corners stand at 0 and 2 as in quad(), so pieces of a ribbon are sorted among
        // the cards.
        if (i) cards.push_back({left, nextLeft, nextRight, left, nextRight, right});
        left = nextLeft;
        right = nextRight;
    }
}

void Effects::decal(vec3 center, vec3 right, vec3 up, const Paint& paint) {
    if (!isLeftOut(center, onGround)) quad(decals, center, right, up, paint);
}

void Effects::blob(vec3 ground, float radius, float strength, vec3 normal) {
    quat flat = fromTo(axisUp, normal);
    // Lifted 2 centimetres off the ground, or the two would fight for the same depth. It covers
    // instead of adding, which is what lets it darken.
    decal(ground + normal * 0.02f, flat * vec3(radius, 0, 0), flat * vec3(0, 0, radius),
          {Color::hex(0x3A2A6A, strength), EffectKind::Blob, false});
}

// The shader and the buffers are made when there is first something to draw.
void Effects::draw(const std::vector<Quad>& list) {
    if (list.empty()) return;
    if (!shader) {
        shader = Shader("effects", std::string(frameSource) + vertexSource, std::string(frameSource) + fragmentSource);
        buffer = Buffer(Buffer::Vertices);
        array = VertexArray::create();
        array.bind();
        // The offsets follow the layout of Vertex: 12 bytes of place, 8 of at, 4 of colour, then
        // the small numbers, which the shader reads whole and not as fractions.
        array.attributes(buffer, sizeof(Vertex),
                         {{0, 3},
                          {.location = 1, .count = 2, .offset = 12},
                          {.location = 2, .count = 4, .type = VertexArray::Byte, .offset = 20},
                          {.location = 3, .count = 3, .type = VertexArray::Byte, .offset = 24, .whole = true}});
    }
    shader.use();
    buffer.upload(list.data(), list.size() * sizeof(Quad));
    array.bind();
    drawTriangles(int(list.size()) * 6);
}

void Effects::drawDecals() { draw(decals); }
void Effects::drawCards() {
    // Far ones first, for those that cover what is behind them.
    order.clear();
    for (const Quad& card : cards) {
        // Twice the middle, relative to the eye. The factor is the same for all cards, so it
        // doesn't change their order.
        vec3 middle = card[0].place + card[2].place;
        // Negated, so that sorting upwards puts far ones first: middles at 3 and 5 metres give -36
        // and -100. Equal distances fall back on the index, which keeps the order of adding.
        order.emplace_back(-glm::dot(middle, middle), uint32_t(order.size()));
    }
    std::ranges::sort(order);
    sorted.clear();
    for (auto [distance, card] : order) sorted.push_back(cards[card]);
    draw(sorted);
}
