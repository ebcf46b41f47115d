/*
 * Paints the cut through the earth on large upright planes, whose pixels decide for themselves
 * whether they show earth or stay open. show() names the ground and its field; edited boxes gather
 * in fresh, move to outdated in settle(), and upload() copies them into the volume of distances
 * that the shader reads. draw() builds the shader on its first call and leaves its uniforms set,
 * so drawBehind() has to come after it. enter() puts the plane and the window to the hero into the
 * frame block, both relative to the eye.
 */
#include "engine/render/world/passes/EarthFace.h"

#include "engine/render/gpu/Draw.h"
#include "engine/render/world/passes/FrameBlock.h"

namespace {
constexpr size_t mostBurrows = 8; // also in the shader

// Makes two triangles from the vertex number alone: 1, 4 and 5 lie on the right, 2, 3 and 5 at the
// top, and the plane reaches 45 metres each way from its middle. Hollows are pushed to 1.15 times
// their distance from the eye. They cover the same pixels, but what is 10 metres away gets the
// depth of 11.5, while vPlace, and with it the colour, stays on the cut.
const char* const vertexSource = R"(
uniform vec3 middle, right; // relative to the eye
uniform int kind;
out vec3 vPlace;

void main() {
    vec2 corner = vec2(gl_VertexID == 1 || gl_VertexID > 3, gl_VertexID == 2 || gl_VertexID == 3 || gl_VertexID == 5);
    vPlace = middle + (right * (corner.x * 2.0 - 1.0) + vec3(0.0, corner.y * 2.0 - 1.0, 0.0)) * 45.0;
    gl_Position = toClip * vec4(vPlace, 1.0);
    if (kind == 1) gl_Position = toClip * vec4(vPlace * 1.15, 1.0); // who leans back in there stays before its wall
    if (kind == 3) gl_Position.z = gl_Position.w * 0.99999;         // behind all but the sky
}
)";

const char* const fragmentSource = R"(
in vec3 vPlace;
out vec4 picture;
precision highp sampler3D;
uniform sampler3D distances;
uniform sampler2D tile, motifTile, surface;
uniform vec3 right;
uniform vec4 field;   // its corner; metres between two nodes
uniform vec3 nodes;
uniform vec4 area;    // of the surface on the map: corner and size
uniform vec4 holes[4]; // that still open: where they were struck, and how far
uniform vec4 burrows[8]; // middle and radius; below 0 with a tail
uniform vec4 burns[8];   // of blasts: center and radius
uniform vec4 flames[8];  // their colours
uniform vec4 burnt[2], hot[2];
uniform vec4 hero;    // his soles; the shift of the patterns
uniform int kind;     // 0: the face; 1: hollows in it; 2 and 3: the dark behind him, where one would look through the earth

// Metres to the nearest rim of a hole, above 0 in the air.
float airAt(vec3 place) {
    vec3 node = (place - field.xyz) / field.w, inside = clamp(node, vec3(0.0), nodes - 1.0);
    float air = texture(distances, ((inside + 0.5) / nodes).xzy).r;
    if (air < 0.0) air -= length(node.xz - inside.xz) * field.w; // the earth goes on beside the field
    for (int i = 0; i < 4; i++) {
        float radius = floor(holes[i].w);
        if (radius > 0.0) air = max(air, radius * 0.001 * (holes[i].w - radius) - length(place - holes[i].xyz));
    }
    return air;
}

// A hole that hardly reaches the cut, or ends right behind it, would be a flat stain: how much of it is closed.
float closedAt(vec3 place, vec2 slope) {
    vec3 inwards = (right * slope.x + vec3(0.0, slope.y, 0.0)) * 0.6 / max(length(slope), 0.01);
    float most = -1.0;
    for (int i = 0; i < 3; i++, place += inwards) most = max(most, min(airAt(place), airAt(place - 0.5 * cut.xyz)));
    return max(2.0 * (0.4 - most), 0.0);
}

// The rim that a blast leaves: the colour of its flames, and how hot it is. `black`: how burnt.
vec4 burntAt(vec3 place, out float black) {
    vec4 hottest = vec4(0.0);
    black = 0.0;
    for (int i = 0; i < 8; i++) {
        float rim = smoothstep(0.65, 0.35, abs(length(place - burns[i].xyz) - burns[i].w)), heat = rim * hot[i / 4][i % 4];
        if (burns[i].w <= 0.0) continue;
        black = max(black, rim * burnt[i / 4][i % 4]);
        if (heat > hottest.a) hottest = vec4(flames[i].rgb, heat);
    }
    return hottest;
}

// The same for hollows that others have dug: round, with a tail that thins out above them, or without.
float burrowAt(vec3 place) {
    float most = -9.0;
    for (int i = 0; i < 8 && burrows[i].w != 0.0; i++) {
        float radius = abs(burrows[i].w), up = (place.y - burrows[i].y) / max(radius, 0.01);
        float aside = dot(place - burrows[i].xyz, right) + 0.3 * radius * sin(up * 0.9) * smoothstep(0.0, 2.0, up);
        float tail = radius * (0.75 * exp(-0.35 * up) - 0.08) - abs(aside);
        float ball = radius - length(vec2(aside, up * radius));
        most = max(most, up > 0.0 && burrows[i].w < 0.0 ? max(ball, min(tail, 0.7 * radius)) : ball);
    }
    return most;
}

void main() {
    vec3 world = vPlace + eye.xyz;
    float air = airAt(world), burrow = burrowAt(world), sight = kind < 2 ? inSight(vPlace) : -1.0, steep = 1.0;
    if (kind < 2 && abs(air) < 0.6) {
        vec2 slope = vec2(airAt(world + right * 0.25), airAt(world + vec3(0.0, 0.25, 0.0))) - air;
        steep = clamp(length(slope) / 0.25, 0.1, 1.0);
        air -= closedAt(world, slope);
    }
    bool open = kind < 2    ? max(air, sight) > 0.05 || (kind == 0) == (burrow > 0.0)
                : kind == 2 ? air > -0.15 || asideOfSight(vPlace) > 1.6
                            : world.y + 8.0 * max(vPlace.y / length(vPlace.xz), 0.0) > earthLayers.x; // under the open sky
    if (open) discard;
    vec2 at = vec2(dot(world - hero.xyz, right) + hero.w, world.y);
    vec4 tones = texture(tile, at / 4.8);
    Earth earth = earthAt(world, tones, texture(motifTile, at / 4.8));
    vec3 color = earth.color;

    // A lighter crust round each hole, and shade behind it: as far as it is along the cut, not to a hole right behind it.
    float deep = min(max(-air, 0.0) / steep, max(-sight, 0.0)), inBurrow = crisp(0.0, burrow);
    float crust = max(1.0 - crisp(0.13, deep), (1.0 - crisp(0.09, -burrow)) * (1.0 - inBurrow));
    if (kind == 2) crust = 1.0; // whoever sees a bit of it beside him takes it for the rim
    float shade = mix(0.55, 1.0, smoothstep(0.13, 0.58, deep)) * mix(0.6, 1.0, smoothstep(0.09, 0.5, -burrow));
    color *= mix(shade, 1.0, crust);
    color = mix(color, earth.light, 0.75 * crust);
    color *= mix(1.0, 0.3 + 0.25 * smoothstep(0.9, 0.0, burrow), inBurrow);

    // Flames reach in unevenly.
    float licked = deep * (1.25 + 0.4 * sin(2.3 * at.x + 2.2 * sin(1.9 * at.y)) +
                           0.3 * sin(4.7 * at.y + 1.8 * sin(3.1 * at.x)));
    float black;
    vec4 fire = burntAt(world, black);
    fire.a *= smoothstep(0.45, 0.0, licked);
    color *= mix(1.0, 0.2, black * smoothstep(0.6, 0.1, licked));
    color = mix(color, decode(mix(fire.rgb, vec3(1.0, 0.85, 0.5), 0.6 * fire.a)), fire.a);

    // Grass hangs over the top.
    float old = texture(surface, (world.xz - area.xy) / area.zw).r;
    float tufts = 0.1 + 0.3 * (1.0 - abs(sin(at.x * 2.3 + sin(at.x * 0.9)))) * (0.4 + 0.6 * tones.r);
    float grass = 1.0 - crisp(tufts, old - world.y);
    color *= mix(1.0, 0.55, smoothstep(tufts + 0.3, tufts, old - world.y));
    color = mix(color, mix(grassDark.rgb, grassLight.rgb, 0.3 + tones.r * 0.3), grass);
    // Dimmer and cooler than the hole, which so looks lit and hollow behind its bright crust.
    vec3 dim = mix(vec3(0.58, 0.5, 0.6), vec3(0.36, 0.31, 0.44), clamp(length(world - hero.xyz) / 10.0, 0.0, 1.0));
    color *= kind == 3   ? vec3(0.25)
             : kind == 2 ? vec3(1.9) // far from all lamps
                         : mix(dim, vec3(0.9), max(0.8 * crust * (1.0 - inBurrow), grass));

    Surface s;
    s.color = color;
    s.normal = normalize(vec3(cut.x, 0.4 + 2.0 * grass, cut.z));
    s.place = vPlace;
    s.occlusion = s.skylit = 1.0;
    s.gloss = s.metal = s.rim = 0.0;
    s.sunlit = 0.3 + 0.4 * grass;
    s.glow = earth.shine * (1.0 - inBurrow) * (1.0 - grass);
    s.softness = 0.35;
    s.glow = max(s.glow, fire.a);
    picture = vec4(finish(fogged(lit(s) + color * lampsAt(vPlace, s.normal), vPlace, 0.4)), 1.0);
}
)";
} // namespace

// The patch is merely pointed at and must outlive its use here; the field is kept alive by sharing
// it. Dropping the volume makes the next upload() create it in the size of the new field and fill
// it whole. The window closes as well, until isCut is set again.
void EarthFace::show(const GroundPatch* of, std::shared_ptr<const TerrainField> its) {
    patch = of;
    field = std::move(its);
    distances = {};
    isCut = false;
}

void EarthFace::enter(FrameBlock& frame, const View& view) const {
    const float far = glm::dot(cut.point - view.position, cut.toEye);
    // A place relative to the eye lies before the cut where its dot product with xyz is above w.
    // With the eye 10 metres before the plane, w is -10.
    frame.cut = vec4(cut.toEye, far);
    constexpr float chest = 1.2f, clear = 0.5f; // metres over his soles
    const vec3 toHero = cut.soles + vec3(0, chest, 0) - view.position;
    // The w here is a height relative to the eye, not a distance. Without a cut all four are 0.
    frame.sight = isCut ? vec4(toHero, cut.soles.y + clear - view.position.y) : vec4(0);
}

void EarthFace::prepare() {
    if (shader) return;
    shader = Shader("earth face", std::string(frameSource) + vertexSource,
                    std::string(frameSource) + lightSource + earthSource + fragmentSource, {}, worldUnits);
    // It has no attributes, but the core profile of OpenGL wants some vertex array bound for each
    // draw call.
    nothing = VertexArray::create();
}

// While holes tear open, the volume keeps the earth as it was and the shader widens the holes in
// it by itself. Boxes that come in meanwhile add up in fresh.
void EarthFace::settle() {
    if (!patch || patch->marks.tears()) return;
    outdated.add(std::exchange(fresh, {}));
}

// Needs a field. Costs nothing in frames without settled edits, as it returns before touching the
// texture.
void EarthFace::upload() {
    const ivec3 nodes = field->nodes();
    if (!distances) {
        // The field stores rows along x, then z, then y, so height is the third axis of the
        // texture; the shader swizzles with xzy to match.
        distances = Volume({nodes.x, nodes.z, nodes.y});
        // A new volume holds nothing yet, so whatever was outdated before gives way to the whole
        // field.
        outdated = field->bounds();
    }
    if (outdated.empty()) return;
    const vec3 corner = field->origin();
    const ivec3 first = glm::clamp(ivec3(glm::floor((outdated.min - corner) / TerrainField::spacing)), ivec3(0), nodes);
    // The end is exclusive, hence the 1 on top. A box from 2.3 to 4.6 nodes along one axis gives
    // first 2 and end 6, which copies nodes 2 to 5.
    const ivec3 end =
        glm::clamp(ivec3(glm::ceil((outdated.max - corner) / TerrainField::spacing)) + 1, ivec3(0), nodes);
    // The source starts at the first changed node but keeps the strides of the whole field, for
    // the box is a part cut out of longer rows.
    distances.update({first.x, first.z, first.y}, {end.x - first.x, end.z - first.z, end.y - first.y},
                     field->distances() + field->index(first.x, first.y, first.z), {TerrainField::rowLength, nodes.z});
    outdated = {};
}

// Needs a patch and a field from show(). The upload comes before the planes, so that edits settled
// in this frame are seen in it.
void EarthFace::draw(const View& view, const Texture& tile, const Texture& motifs) {
    prepare();
    upload();
    shader.use();
    tile.bind(3);
    motifs.bind(7);
    distances.bind(6);
    patch->set(shader);
    patch->paint.set(shader);
    // Unused entries stay 0, and a radius of 0 ends the loop in the shader. The sign of the radius
    // carries the tail; burrows beyond the eighth are left out.
    vec4 hollows[mostBurrows]{};
    for (size_t i = 0; i < std::min(burrows.size(), mostBurrows); i++)
        hollows[i] = vec4(burrows[i].place, burrows[i].hasTail ? -burrows[i].radius : burrows[i].radius);
    shader.set("burrows", hollows);
    shader.set("field", vec4(field->origin(), TerrainField::spacing));
    shader.set("nodes", vec3(field->nodes()));
    shader.set("hero", vec4(cut.soles, cut.shift));
    shader.set("right", cut.right());
    drawPlane(view, Face);
    if (!burrows.empty()) drawPlane(view, Hollows);
    drawPlane(view, Dark);
}

// The shader drops pixels above the lawn, and sooner where one looks upwards: a line of sight that
// climbs 1 in 4 counts as 2 metres higher.
void EarthFace::drawBehind(const View& view) {
    shader.use();
    drawPlane(view, DarkSky);
}

void EarthFace::drawPlane(const View& view, Plane kind) const {
    constexpr float behind = 2.8f; // metres from the hero to the dark
    // The comparison relies on the order of Plane: the first two lie on the cut, the others behind
    // the hero, against the direction to the eye.
    const vec3 middle = kind <= Hollows ? cut.point : cut.soles - cut.toEye * behind;
    shader.set("middle", middle - view.position);
    shader.set("kind", int(kind));
    nothing.bind();
    drawTriangles(6);
}
