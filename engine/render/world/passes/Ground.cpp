/*
 * Turns terrain into drawn ground. A patch finds the height of the surface from the field once,
 * then takes chunk meshes in update(): each becomes a piece with its own buffers, wholly flat ones
 * get fewer triangles, and the sunlit flat ones are also joined into one lawn. The drawer draws
 * that lawn and the pieces outside it, for shadows or for the picture. The shaders compare the
 * mesh with the first heights, which tells them where grass is left and where somebody has dug.
 * Marks of holes and burns age in pass() and reach the shaders through set().
 */
#include "engine/render/world/passes/Ground.h"

#include <numeric>

#include "engine/render/gpu/Draw.h"
#include "engine/render/world/passes/FrameBlock.h"
#include "engine/render/world/passes/GroundTile.h"

namespace {
const char* const vertexSource = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 light; // occlusion, seen sky
layout(location = 3) in vec3 lowShares; // how much of the grounds 1 to 3 is here
layout(location = 4) in vec3 highShares; // and 4 to 6
uniform sampler2D surface;
uniform vec4 area;    // on the map: corner and size
uniform vec4 holes[4]; // that still open: where they were struck, and how far
uniform vec4 burns[8]; // of blasts: center and radius
uniform vec4 burnt[2]; // how strongly each

out vec3 vPlace;
#ifndef SHADOW
out vec3 vNormal;
out vec3 vLight; // the same, and how deep below the old surface
out vec3 vLowShares, vHighShares;
out float vBurnt;

// Round the edge, and down the upper part of the wall.
float burntAt(vec3 place) {
    float most = 0.0;
    for (int i = 0; i < 8; i++) {
        vec3 way = place - burns[i].xyz;
        float rim = 1.0 - smoothstep(0.1, 0.5, length(way) / max(burns[i].w, 0.1) - 1.0);
        float high = smoothstep(-0.5, 0.3, way.y / max(burns[i].w, 0.1));
        most = max(most, rim * high * burnt[i / 4][i % 4]);
    }
    return most;
}
#endif

// The surface hangs together, so that the lawn round a hole is drawn in and tears open.
vec3 torn(vec3 place) {
    for (int i = 0; i < 4; i++) {
        float radius = floor(holes[i].w), part = holes[i].w - radius; // in thousandths
        float beside = length(place - holes[i].xyz) - radius * 0.001;
        float share = radius > 0.0 ? 1.0 - smoothstep(0.2, 0.55, beside) : 0.0;
        place = mix(place, holes[i].xyz + (place - holes[i].xyz) * part, share);
    }
    return place;
}

void main() {
    vPlace = torn(position) - eye.xyz;
    gl_Position = toClip * vec4(vPlace, 1.0);
#ifndef SHADOW
    vNormal = normal;
    float old = texture(surface, (position.xz - area.xy) / area.zw).r;
    vLight = vec3(light, max(old - position.y, 0.0));
    vLowShares = lowShares * 255.0 / 248.0;
    vHighShares = highShares * 255.0 / 248.0;
    vBurnt = burntAt(position);
#endif
}
)";

const char* const fragmentSource = R"(
in vec3 vPlace, vNormal, vLight, vLowShares, vHighShares;
in float vBurnt;
out vec4 picture;
uniform sampler2D tile, motifTile;

const vec3 dark[7] = vec3[7](vec3(0.592, 0.376, 0.247), vec3(0.788, 0.408, 0.247), vec3(0.863, 0.647, 0.392),
                             vec3(0.459, 0.388, 0.651), vec3(0.247, 0.325, 0.573), vec3(0.294, 0.184, 0.557),
                             vec3(0.416, 0.173, 0.333));
const vec3 light[7] = vec3[7](vec3(0.780, 0.541, 0.353), vec3(0.937, 0.616, 0.384), vec3(0.976, 0.863, 0.627),
                              vec3(0.690, 0.627, 0.863), vec3(0.435, 0.573, 0.800), vec3(0.659, 0.467, 0.933),
                              vec3(1.000, 0.635, 0.247));
// How much blots, plates, pebbles and grain lighten each ground, and the height of its bands.
const vec4 pattern[7] = vec4[7](vec4(0.70, 0.0, 0.24, 0.12), vec4(0.75, 0.0, 0.0, 0.10), vec4(0.75, 0.0, 0.12, 0.10),
                                vec4(0.15, 0.85, 0.0, 0.05), vec4(0.15, 0.85, 0.0, 0.05), vec4(0.15, 0.85, 0.0, 0.0),
                                vec4(0.0, 1.0, 0.0, 0.0));
const float bands[7] = float[7](0.45, 0.45, 0.35, 0.0, 0.0, 0.0, 0.0);
const float crack = 0.36; // plates are lighter than this

vec3 groundColor(int kind, vec4 tones, float band) {
    float tone = dot(tones, pattern[kind]);
    if (kind == 6) tone = tones.g < crack ? 1.0 : 0.66 * smoothstep(0.80, 0.70, tones.g); // magma shines through
    return decode(mix(dark[kind], light[kind], clamp(tone + band * bands[kind], 0.0, 1.0)));
}

void main() {
#ifdef CUT
    if (dot(vPlace, cut.xyz) > cut.w || inSight(vPlace) > 0.0) discard;
#endif
    vec3 normal = normalize(vNormal), world = vPlace + eye.xyz;
    vec3 sides = pow(abs(normal), vec3(9.0));
    sides /= sides.x + sides.y + sides.z;
    vec3 at = world / 4.8;
    vec4 tones = texture(tile, at.zy) * sides.x + texture(tile, at.xz) * sides.y + texture(tile, at.xy) * sides.z;

    // The two largest shares meet at a border that noise makes wavy and a step makes crisp.
    float shares[7] = float[7](1.0 - dot(vLowShares + vHighShares, vec3(1.0)), vLowShares.x, vLowShares.y, vLowShares.z,
                               vHighShares.x, vHighShares.y, vHighShares.z);
    int first = 0, second = 1;
    for (int i = 1; i < 7; i++) {
        if (shares[i] > shares[first]) second = first, first = i;
        else if (i > 1 && shares[i] > shares[second]) second = i;
    }
    int low = min(first, second), high = max(first, second);
    float part = shares[high] / max(shares[low] + shares[high], 0.01) + (tones.r - 0.5) * 0.45;
    float width = clamp(fwidth(part), 0.02, 0.5);
    float upper = smoothstep(0.5 - width, 0.5 + width, part);
    float wave = sin(world.y * 3.4 + tones.r * 1.3 + sin(world.x * 0.5) + sin(world.z * 0.6 + 1.0));
    float band = (smoothstep(-0.12, 0.12, wave) - 0.5) * (1.0 - smoothstep(0.5, 0.95, abs(normal.y)));
    vec3 color = mix(groundColor(low, tones, band), groundColor(high, tones, band), upper);

    Surface s;
    s.gloss = 0.0;
    s.glow = 0.0;
    s.softness = 0.35;
    int shown = upper < 0.5 ? low : high;
    if (shown == 5) { // crystal
        s.gloss = 0.5 * tones.g;
        s.glow = 0.2;
    } else if (shown == 6) {
        s.glow = tones.g < crack ? 0.9 : 0.3;
    }
    float haze = 1.0;
    const float crust = 1.3; // metres of what stands on the lawn: whoever digs deeper finds the same as in the earth
    bool isWithin = vLight.z > crust && shares[0] < 0.5;
    if (earthLayers.y > 0.0 && (world.y < earthLayers.x - 0.1 || isWithin)) {
        vec4 motifs = texture(motifTile, at.zy) * sides.x + texture(motifTile, at.xz) * sides.y +
                      texture(motifTile, at.xy) * sides.z;
        Earth earth = earthAt(world, tones, motifs);
        color = earth.color;
        s.gloss = 0.0;
        s.glow = earth.shine;
#ifdef CUT
        // Whatever was dug before, open space is bright and solid earth dark: walls behind the cut shine by themselves where
        // the hero's light ends, and the farther they are, the more they fade to the light tone of their layer. Great halls
        // stay dim.
        float behind = cut.w - dot(vPlace, cut.xyz), deep = earthLayers.x - world.y;
        float gap = smoothstep(0.0, 0.8, behind) * (1.0 - smoothstep(12.0, 17.0, behind)) * smoothstep(0.1, 1.0, deep) *
                    smoothstep(-0.8, 0.2, dot(normal, cut.xyz));
        float far = smoothstep(0.5, 6.0, behind) * gap;
        color = mix(color, earth.light, max(0.2 * gap, 0.7 * far));
        s.glow = max(s.glow, mix(0.75 * gap, 1.0, far));
#endif
    }

    // Grass: where the old surface is left and faces up, with a dark line under its edge.
    float steep = 1.0 - smoothstep(0.35, 0.6, normal.y + grassDark.a);
    float edge = vLight.z + (tones.r - 0.5) * 0.18 + steep * 0.6;
    edge += 0.5 * smoothstep(0.45, 0.6, vBurnt + (tones.r - 0.5) * 0.8); // earth that the blast has thrown onto it
    float soft = clamp(fwidth(edge), 0.01, 0.2);
    float grass = shares[0] > 0.25 ? smoothstep(0.16 + soft, 0.16 - soft, edge) : 0.0;
    float blots = texture(tile, world.xz / 19.0 + world.zx * vec2(0.011, -0.007)).r; // wide ones, or far lawns look tiled
    float meadow = smoothstep(0.4, 0.6, blots); // where it grows lighter, with a soft border
    float light = 0.25 + meadow * 0.16 + blots * 0.06 + tones.r * 0.16 + tones.a * 0.08;
    vec3 lawn = mix(grassDark.rgb, grassLight.rgb, light) * 0.92;
    color *= mix(1.0, 0.55, smoothstep(0.34, 0.16, edge) * (shares[0] > 0.25 ? 1.0 : 0.0));
    color = mix(color, lawn, grass);
    // None lies below, or who went after his bombs would see only black.
    float soot = vBurnt * haze * smoothstep(2.0, 0.5, vLight.z);
    color *= mix(vec3(1.0), vec3(0.52, 0.38, 0.36), soot * smoothstep(0.1, 0.7, soot + tones.r * 0.5));

    s.color = color;
    s.normal = normalize(mix(normal, vec3(0.0, 1.0, 0.0), grass * (0.6 - grassDark.a * 0.5))); // no dull rim round each hole
    s.place = vPlace;
    s.occlusion = vLight.x;
    s.metal = 0.0;
    s.skylit = vLight.y;
    s.rim = 0.2;
    // Down in holes there is less and less sun: it would draw hard edges across their walls, and shine into every cave
    // beyond the shadow map.
    s.sunlit = shadowAt(vPlace, normal) * smoothstep(0.2, 0.8, vLight.y);
    picture = vec4(finish(fogged(lit(s) + color * lampsAt(vPlace, normal), vPlace, haze)), 1.0);
}
)";

// pass() drops a hole at this age and set() divides by it, so it must stay above 0. Without the f,
// 5 / 60 would be the whole number 0.
constexpr float opening = 5 / 60.f; // seconds that a hole takes
} // namespace

void GroundMarks::open(vec3 center, float radius) {
    // New holes go to the back, so the first is the oldest. Dropping it keeps the list within the
    // array that set() fills.
    if (holes.size() == mostHoles) holes.erase(holes.begin());
    holes.push_back({vec4(center, radius)});
}

void GroundMarks::burn(vec3 center, float radius, Color flames) {
    // The weakest is mostly the one that pass() has been fading. Among equals min_element() takes
    // the first, which is the oldest.
    if (burns.size() == mostBurns) burns.erase(std::ranges::min_element(burns, {}, &Burn::strength));
    burns.push_back({vec4(center, radius), flames});
    // A hole struck at this very spot stops opening, and the surface is drawn there as the mesh
    // has it. The comparison is exact: open() must have got the same center, not one close by.
    std::erase_if(holes, [&](const Hole& hole) { return vec3(hole.sphere) == center; });
}

// Only the centers of marks count, not their own radii: with a radius of 3, a burn 3.5 m away
// stays even if it reaches in.
void GroundMarks::close(vec3 center, float radius) {
    const auto isIn = [&](const auto& mark) { return glm::distance(vec3(mark.sphere), center) < radius; };
    std::erase_if(holes, isIn);
    std::erase_if(burns, isIn);
}

// Moves all marks on by that time. Holes end when they are fully open and heat sinks to 0, but
// burns lose strength only while the list is full.
void GroundMarks::pass(float seconds, vec3 eye) {
    constexpr float fading = 0.5f, cooling = 1.5f;
    for (Burn& burn : burns) burn.heat = std::max(0.f, burn.heat - seconds / cooling);
    for (Hole& hole : holes) hole.time += seconds;
    std::erase_if(holes, [](const Hole& hole) { return hole.time >= opening; });
    // Below the limit burns stay as they are. Beyond this line the list has entries, so
    // max_element() can't return its end.
    if (burns.size() < mostBurns) return;
    // The one that is furthest off makes room before the next one needs it.
    const auto toEye = [&](const Burn& burn) { return glm::distance(vec3(burn.sphere), eye); };
    const auto furthest = std::ranges::max_element(burns, {}, toEye);
    // A strength of 1 is gone after half a second, or 30 steps of 1/60 s. If the eye moves and
    // another burn becomes the furthest, the first keeps what it has lost. Once one is erased the
    // list is no longer full, and the fading stops.
    if ((furthest->strength -= seconds / fading) <= 0) burns.erase(furthest);
}

void GroundMarks::set(const Shader& shader) const {
    // All entries start at zero and whole arrays are sent, so unused places do nothing in the
    // shader, and nothing remains there of another patch's marks.
    vec4 open[mostHoles]{}, spheres[mostBurns]{}, flames[mostBurns]{}, strengths[mostBurns / 4]{},
        heats[mostBurns / 4]{};
    for (size_t i = 0; i < holes.size(); i++) {
        // Quick at first, then slower: after half the time the hole is already sin(45°), about
        // 0.71 open.
        const float part = std::sin(holes[i].time / opening * glm::half_pi<float>());
        // Millimetres before the point, the open part behind it, as torn() takes them apart. The
        // part has to stay below 1: with a radius of 1.5 m, a full 1 would give 1501.0, which
        // reads as a hole that is still shut.
        open[i] = vec4(vec3(holes[i].sphere), std::floor(holes[i].sphere.w * 1000) + std::min(part, 0.999f));
    }
    for (size_t i = 0; i < burns.size(); i++) {
        spheres[i] = burns[i].sphere;
        flames[i] = burns[i].flames.vector();
        // Four burns share a vec4: number 5 lands in strengths[1][1]. The limit therefore has to
        // be a multiple of 4, or the last ones would have no place.
        strengths[i / 4][int(i % 4)] = burns[i].strength;
        heats[i / 4][int(i % 4)] = burns[i].heat;
    }
    shader.set("holes", open);
    shader.set("burns", spheres);
    shader.set("flames", flames);
    shader.set("burnt", strengths);
    shader.set("hot", heats);
}

// Looks down each column of nodes for the first change from open (0 or more) to solid (below 0).
// Coming from above, it finds the top surface and ignores caves under it.
GroundPatch::GroundPatch(const TerrainField& field) {
    ivec3 nodes = field.nodes();
    vec3 corner = field.origin();
    columns = {nodes.x, nodes.z};
    // A column without such a change keeps the height of the field's lowest nodes.
    surfaceHeights.assign(size_t(nodes.x * nodes.z), corner.y);
    for (int z = 0; z < nodes.z; z++)
        for (int x = 0; x < nodes.x; x++)
            for (int y = nodes.y - 1; y > 0; y--) {
                float below = field.distances()[field.index(x, y - 1, z)],
                      above = field.distances()[field.index(x, y, z)];
                if (below >= 0 || above < 0) continue;
                // The surface lies where the distance would be 0 between the two nodes: -0.3 below
                // and 0.1 above give -0.3 / -0.4 = 0.75 of the way up. The check before makes
                // `below` negative and `above` not, so the divisor is never 0.
                float height = float(y - 1) + below / (below - above);
                surfaceHeights[size_t(z * nodes.x + x)] = corner.y + height * TerrainField::spacing;
                break;
            }
    float half = TerrainField::spacing / 2; // nodes lie in the middle of their texels
    // Starting half a spacing early puts node 0 at 0.5 / nodes in the texture, the center of its
    // texel, so smooth lookups return its exact height there.
    area = {corner.x - half, corner.z - half, vec2(nodes.x, nodes.z) * TerrainField::spacing};
}

// The height of the first surface between four nodes, whatever has been dug since. It reads the
// array, not the texture, so it works before update() too.
float GroundPatch::surfaceAt(vec2 place, float fallback) const {
    // The 0.5 takes back the half spacing in `area`, so that whole numbers are nodes.
    const vec2 at = (place - vec2(area)) / TerrainField::spacing - 0.5f;
    const vec2 last(columns - 1);
    // There must be a next node on both axes, as the code below reads it. Written as a negation,
    // the check also sends NaN to the fallback.
    if (!(at.x >= 0 && at.y >= 0 && at.x < last.x && at.y < last.y)) return fallback;
    const ivec2 node(at);
    const float* low = &surfaceHeights[size_t(node.y * columns.x + node.x)];
    const vec2 part = at - vec2(node),
               row = glm::mix(vec2(low[0], low[columns.x]), vec2(low[1], low[columns.x + 1]), part.x);
    // First along x in both rows, then between the rows: heights 2 and 4 in one, 2 and 6 in the
    // other, give 3 and 4 halfway, and 3.5 in the middle.
    return glm::mix(row.x, row.y, part.y);
}

// The same surface with fewer triangles: where nobody has dug yet, it is one flat lid. Its rim stays, or it would come
// apart from its neighbours. Empty for any other surface.
static std::vector<uint16_t> lidOf(const ChunkMesh& mesh) {
    if (mesh.indices.empty()) return {};
    // Corners may differ in x and z alone. Height is compared as a number and all bytes behind the
    // position as they are, so one differing share or light value is enough to keep the full mesh.
    const auto like = [&first = mesh.vertices.front()](const TerrainVertex& v) {
        constexpr size_t place = sizeof v.position;
        return v.position.y == first.position.y &&
               !std::memcmp(reinterpret_cast<const char*>(&v) + place, reinterpret_cast<const char*>(&first) + place,
                            sizeof v - place);
    };
    if (!std::ranges::all_of(mesh.vertices, like)) return {};
    std::vector<std::pair<uint16_t, uint16_t>> edges;
    for (size_t i = 0; i < mesh.indices.size(); i++)
        edges.emplace_back(mesh.indices[i], mesh.indices[i % 3 == 2 ? i - 2 : i + 1]);
    // binary_search() needs them in order.
    std::ranges::sort(edges);
    // Any corner inside will do on a flat surface, as long as straight lines from it reach the
    // whole rim.
    const uint16_t hub = mesh.indices[mesh.indices.size() / 2];
    std::vector<uint16_t> lid;
    for (auto [from, to] : edges) // those of the rim belong to one triangle only
        if (!std::ranges::binary_search(edges, std::pair(to, from))) lid.insert(lid.end(), {hub, from, to});
    return lid;
}

void GroundPatch::set(const Shader& shader) const {
    // Unit 4 is the place of "surface" in `worldUnits`.
    surface.bind(4);
    shader.set("area", area);
    marks.set(shader);
}

void GroundPatch::update(std::span<const ChunkMesh> meshes) {
    // Made once, from the heights that the constructor found. It must not follow later digging,
    // because depth below the old surface is measured against it.
    if (!surface) {
        constexpr float lawn = -1000; // metres: all of it lies higher
        std::vector<float> pixels = surfaceHeights;
        pixels.resize(size_t(columns.x * columns.y), lawn);
        surface = Texture(columns, Texture::R16F, Texture::Smooth, pixels.data());
    }
    // Piece i belongs to mesh i. Callers have to keep that order, or an equal version would leave
    // the wrong buffers in place.
    pieces.resize(meshes.size());
    bool isLawnOld = false;
    for (size_t i = 0; i < meshes.size(); i++) {
        const ChunkMesh& mesh = meshes[i];
        Piece& piece = pieces[i];
        // Nothing to do for an unchanged mesh. A piece without triangles may lack buffers, as it
        // is never drawn.
        if (piece.version == mesh.version && (piece.vertices || !piece.count)) continue;
        const std::vector<uint16_t> lid = lidOf(mesh);
        piece.upload(mesh.vertices, lid.empty() ? mesh.indices : lid);
        // Checked before the old lid is cleared: a piece that has just been dug into has no new
        // lid, but its old one is still part of the lawn and would cover the hole.
        isLawnOld |= !lid.empty() || !piece.lid.empty();
        piece.lid.clear();
        // One corner for each index, repeated ones too, so that layLawn() can string lids together
        // without shifting indices.
        for (uint16_t corner : lid) piece.lid.push_back(mesh.vertices[corner]);
        // One corner that sees enough sky is enough; pieces without any are left out of the shadow
        // maps.
        piece.sunny = std::ranges::any_of(mesh.vertices, [](const TerrainVertex& v) { return v.sky > 24; });
        piece.bounds = mesh.bounds;
        piece.version = mesh.version;
    }
    if (isLawnOld) layLawn();
}

void GroundPatch::Piece::upload(std::span<const TerrainVertex> corners, std::span<const uint16_t> order) {
    // Buffers and attributes are set up once; later calls replace only the contents. Offsets have
    // to match TerrainVertex: twelve bytes of position, then single bytes for normal, light and
    // shares.
    if (!vertices) {
        using enum VertexArray::Type;
        array = VertexArray::create();
        vertices = Buffer(Buffer::Vertices);
        indices = Buffer(Buffer::Indices);
        array.bind();
        array.attributes(vertices, sizeof(TerrainVertex),
                         {{0, 3},
                          {.location = 1, .count = 3, .type = Byte, .offset = 12, .isSigned = true},
                          {.location = 2, .count = 2, .type = Byte, .offset = 15},
                          {.location = 3, .count = 3, .type = Byte, .offset = 17},
                          {.location = 4, .count = 3, .type = Byte, .offset = 20}});
        // In OpenGL the vertex array remembers its index buffer, so this has to happen while the
        // array is bound.
        indices.bind();
    }
    vertices.upload(corners.data(), corners.size_bytes());
    indices.upload(order.data(), order.size_bytes());
    count = int(order.size());
}

// Joins the lids so that untouched ground takes one draw call instead of one for each piece. It
// starts afresh each time, and without any lid the count becomes 0 and nothing is drawn.
void GroundPatch::layLawn() {
    std::vector<TerrainVertex> corners;
    lawn.bounds = {};
    for (Piece& piece : pieces) {
        // Indices have 16 bits, so the corners must fit: with lids of 64 triangles, 192 corners
        // each, that is 341 pieces. Those that don't fit are drawn by themselves. Dark ones stay
        // out too, since the lawn counts as sunny as a whole.
        piece.isInLawn = piece.sunny && !piece.lid.empty() && corners.size() + piece.lid.size() <= UINT16_MAX;
        if (!piece.isInLawn) continue;
        corners.insert(corners.end(), piece.lid.begin(), piece.lid.end());
        lawn.bounds.add(piece.bounds);
    }
    std::vector<uint16_t> order(corners.size());
    std::iota(order.begin(), order.end(), uint16_t(0));
    lawn.upload(corners, order);
    lawn.sunny = true;
}

Bounds GroundPatch::bounds() const {
    Bounds all;
    // The lawn needn't be added, as its pieces are still in this list with their own bounds.
    for (const Piece& piece : pieces)
        if (piece.count) all.add(piece.bounds);
    return all;
}

void GroundDrawer::draw(const Shader& shader, const View& view, std::span<GroundPatch* const> patches, bool sunnyOnly) {
    Frustum seen(view);
    for (const GroundPatch* patch : patches) {
        bool begun = false;
        const auto drawPiece = [&](const GroundPatch::Piece& piece) {
            if (!piece.count || (sunnyOnly && !piece.sunny) || !seen.sees(piece.bounds)) return;
            // The shader and the patch's values are set at its first visible piece, so a patch out
            // of sight costs only the tests.
            if (!std::exchange(begun, true)) {
                shader.use();
                patch->set(shader);
                patch->paint.set(shader);
            }
            piece.array.bind();
            drawIndexed(piece.count);
        };
        // Pieces in the lawn are skipped below, or they would be drawn twice.
        drawPiece(patch->lawn);
        for (const GroundPatch::Piece& piece : patch->pieces)
            if (!piece.isInLawn) drawPiece(piece);
    }
}

void GroundDrawer::prepare() {
    // The tile also tells whether all this has been done, so every public way in may call it
    // first.
    if (tile) return;
    std::string vertex = std::string(frameSource) + vertexSource;
    std::string fragment = std::string(frameSource) + lightSource + earthSource + fragmentSource;
    opaqueShader = Shader("ground", vertex, fragment, {}, worldUnits);
    cutShader = Shader("cut ground", vertex, fragment, "CUT", worldUnits);
    // Shadows need depth alone, so this one writes no colour and does without the long fragment
    // source.
    shadowShader = Shader("ground shadow", vertex, "void main() {}", "SHADOW", worldUnits);
    opaqueShader.begin();
    tile = makeGroundTile();
    motifTile = makeMotifTile();
}

void GroundDrawer::drawShadows(const View& light, std::span<GroundPatch* const> patches) {
    if (patches.empty()) return;
    prepare();
    // Pieces are tested against the light's view, not the eye's: what is out of the picture may
    // still throw a shadow into it.
    draw(shadowShader, light, patches, true); // the dark lies in the shade of what is above it
}

void GroundDrawer::drawOpaque(const View& view, std::span<GroundPatch* const> patches, bool isCut) {
    if (patches.empty()) return;
    prepare();
    // Bound on each call, because unit 3 is shared with "puffs" in `worldUnits`.
    tile.bind(3);
    motifTile.bind(7);
    draw(isCut ? cutShader : opaqueShader, view, patches);
}

const Texture& GroundDrawer::tones() {
    // Others may ask before any ground is drawn. The textures are made only once, so a reference
    // stays good as long as the drawer lives in its place.
    prepare();
    return tile;
}
const Texture& GroundDrawer::motifs() {
    prepare();
    return motifTile;
}
