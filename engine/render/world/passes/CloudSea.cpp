/*
 * Draws a sea of clouds round the eye from a repeating tile of heights and slopes and a flat net
 * of spokes and rings, both made once, by the first draw that needs them. The net goes along with
 * the eye, but the shaders read the tile at places in the world, so the clouds stay where they
 * are. Each draw picks the sectors of the net in sight as one run of indices. Two calls share the
 * picture: without seenThrough what is whole is kept, with it the rest.
 */
#include "engine/render/world/passes/CloudSea.h"

#include "engine/base/Random.h"
#include "engine/render/gpu/Draw.h"
#include "engine/render/world/passes/FrameBlock.h"

namespace {
// The wrapping in texel() is a mask, so the tile's size has to stay a power of two; the vertex
// shader repeats it as 256.0. The spokes must divide evenly among the sectors: 160 / 16 gives each
// 10.
constexpr int tileSize = 256, spokes = 160, sectors = 16;
// The fragment shader turns slopes back with 32.0, twice this, so both have to change together.
constexpr float steepest = 16; // slope of the tile, as high as it is wide

// Both shaders share this, so that shape and shading agree. Heights in the tile end at 1, so a
// rise ends at 21 + 26 = 47. With the clouds 12 m below the eye and a size of 1, side() is 0.5 and
// the highest puff near by lies at -12 + 0.5 * (47 - 24) = -0.5, just below the eye. From a rise
// of 48 on it would reach it.
const char* const puffSource = R"(
uniform sampler2D puffs;  // height, slopes
uniform vec4 sea;         // how high above the eye; size; how much of it is there
const vec4 across = vec4(110.0, 287.0, 610.0, 2330.0); // metres of ripples, puffs, hills and whole banks
const float highPuff = 21.0, highHill = 26.0;

// Ripples on a calm sea here, hills of large puffs there, or it would look like one pattern.
float bankAt(float height) { return smoothstep(0.42, 0.85, height); }
float riseAt(float ripple, float puff, float hill, float bank) {
    return highPuff * mix(0.3 * ripple, puff, bank) + highHill * hill * mix(0.35, 1.0, bank);
}

// 1 high above them; -1 far below, where they bulge downwards. Near them they are so flat that no puff reaches past the
// eye: it would hang there like a cloth.
float side() { return clamp(-sea.x / (24.0 * sea.y), -1.0, 1.0); }
)";

// The net's meshes are about 0.055 of their distance wide, and each layer is read at the mip level
// with texels of that width. At 1000 m and a size of 1 that is 55 m, or 128 texels of the 110 m
// ripples: level 7.
const char* const vertexSource = R"(
layout(location = 0) in vec3 spoke; // direction and distance
out vec3 vPlace;

void main() {
    vec2 way = spoke.xy * spoke.z, at = (way + eye.xz) / sea.y;
    // As smooth as the net is wide there, or far puffs would jump up and down while the eye moves.
    vec4 level = log2(max(spoke.z * 0.055 / sea.y * 256.0 / across, 1.0));
    float bank = bankAt(textureLod(puffs, at / across.w, level.w).r);
    float rise = riseAt(textureLod(puffs, at / across.x, level.x).r, textureLod(puffs, at / across.y, level.y).r,
                        textureLod(puffs, at / across.z, level.z).r, bank);
    rise += 70.0 * bank * max(side(), 0.0) * smoothstep(250.0, 900.0, spoke.z); // mountains on the horizon
    vPlace = vec3(way.x, sea.x + sea.y * side() * (rise - 24.0), way.y);
    gl_Position = toClip * vec4(vPlace, 1.0);
    gl_Position.z = min(gl_Position.z, gl_Position.w * 0.99999); // goes on beyond what the camera sees else
}
)";

// Both draws hold left against the same 0.995, so a place that isn't open falls to exactly one of
// them. With 0.4 of the sea there, only what rises to 0.6 of the full height stays. The colour
// leaves already multiplied by left, and blending has to expect that.
const char* const fragmentSource = R"(
in vec3 vPlace;
out vec4 picture;
uniform vec3 top, foot;
uniform float seenThrough; // 0 draws what is whole, 1 the rest

void main() {
    vec2 at = (vPlace.xz + eye.xz) / sea.y;
    vec3 ripple = texture(puffs, at / across.x).rgb, puff = texture(puffs, at / across.y).rgb;
    vec3 hill = texture(puffs, at / across.z).rgb;
    float bank = bankAt(texture(puffs, at / across.w).r);
    float rise = riseAt(ripple.r, puff.r, hill.r, bank) / (highPuff + highHill);
    if (rise < 1.0 - sea.z) discard; // opens into banks
    float distance = length(vPlace);
    vec3 way = vPlace / distance;
    // Far off the large puffs count, or the small ones would lie there like scales.
    ripple = mix(ripple, vec3(0.6, 0.5, 0.5), 0.75 * smoothstep(100.0, 450.0, distance / sea.y));
    // Thin round the eye that is among them, and they don't hide who is looked at.
    float among = smoothstep(0.004, 0.03, milk.w);
    float left = mix(1.0, smoothstep(beforeMilk, 45.0, distance), among) * smoothstep(0.14, 1.0, leftBefore(vPlace));
    if ((left < 0.995) != (seenThrough > 0.5)) discard;
    vec2 slope = 32.0 * (highPuff * mix(0.3 * (ripple.gb - 0.5) / across.x, (puff.gb - 0.5) / across.y, bank) +
                         highHill * (hill.gb - 0.5) / across.z * mix(0.35, 1.0, bank));
    // From right above, a large puff would be one white face: small ones lie on it.
    float close = 1.0 - smoothstep(25.0, 90.0, distance / sea.y);
    vec3 small = texture(puffs, at / 37.0).rgb;
    slope += 32.0 * 6.0 * close * (small.gb - 0.5) / 37.0;
    float shade = 1.0 - close * (0.3 + 0.42 * (1.0 - smoothstep(0.1, 0.75, small.r)));
    Surface s;
    float sunny = 0.72 + 0.28 * side(); // lit from above
    s.color = mix(foot, top, sunny * smoothstep(0.1, 0.6, rise) * shade);
    slope *= abs(side());
    s.normal = normalize(vec3(-slope.x, sea.x < 0.0 ? 1.0 : -1.0, -slope.y));
    s.place = vPlace;
    s.occlusion = 0.5 + 0.5 * smoothstep(0.0, 0.5, rise);
    s.gloss = s.glow = s.metal = 0.0;
    s.softness = s.skylit = 1.0;
    s.sunlit = 0.6 + 0.4 * farShadowAt(vPlace, s.normal); // light wanders through clouds into every shadow
    s.rim = 0.4;
    vec3 color = mix(skyColor(way), lit(s), exp(-distance / 520.0)); // or its rim would be a hard line
    vec3 sky = milky(skyColor(way), way * 60.0);
    color = mix(sky, milky(color, vPlace), smoothstep(0.0, 0.35, abs(side()))); // edge on it would draw a line
    picture = vec4(finish(color) * left, left);
}
)";

// The tile goes on at its other edge.
size_t texel(int x, int y) { return size_t((y & (tileSize - 1)) * tileSize + (x & (tileSize - 1))); }

// Or the steep rims of half balls would be frayed from texel to texel.
void soften(std::vector<float>& heights) {
    // Twice each way with weights 1, 2, 1 makes 1, 4, 6, 4, 1 over 16, close to a round blur.
    for (const ivec2 way : {ivec2(1, 0), ivec2(0, 1), ivec2(1, 0), ivec2(0, 1)}) {
        // Reads from a copy taken before this pass, or texels already softened would leak into
        // their neighbours.
        const auto sharp = [before = heights](ivec2 at) { return before[texel(at.x, at.y)]; };
        for (ivec2 at{0}; at.y < tileSize; at.y++)
            for (at.x = 0; at.x < tileSize; at.x++)
                heights[texel(at.x, at.y)] = (sharp(at - way) + 2 * sharp(at) + sharp(at + way)) / 4;
    }
}

// Half balls that melt into each other, repeating at the edges.
std::vector<float> makePuffs() {
    // The larger this is, the sharper the crease where balls meet. A ball alone keeps its height;
    // two of 0.5 at one texel give log(1 + 2 * (exp(4.5) - 1)) / 9, about 0.58.
    constexpr float crisp = 9;
    std::vector<float> heights(tileSize * tileSize);
    Random chance(5);
    for (int i = 0; i < 80; i++) {
        float size = chance.range(0.0f, 1.0f), radius = (0.05f + 0.13f * size * size) * tileSize; // few large ones
        // Braces draw x before y; in plain parentheses the order would be up to the compiler, and
        // the tile with it.
        vec2 middle{chance.range(0.0f, float(tileSize)), chance.range(0.0f, float(tileSize))};
        ivec2 from(glm::floor(middle - radius)), to(glm::ceil(middle + radius));
        for (int y = from.y; y <= to.y; y++)
            for (int x = from.x; x <= to.x; x++) {
                vec2 way = vec2(x, y) - middle;
                float rise = radius * radius - glm::dot(way, way);
                if (rise <= 0) continue;
                // Radii run from 12.8 to 46 texels, so balls rise from 0.33 to 1.2 before the
                // heights are scaled to 1.
                rise = std::sqrt(rise) / (0.15f * tileSize);
                // Less 1, so that a ball adds nothing at its rim and leaves no step there.
                heights[texel(x, y)] += std::exp(crisp * rise) - 1;
            }
    }
    for (float& height : heights) height = std::log(1 + height) / crisp;
    soften(heights);
    // Taken after softening, which lowers the peaks, so that the highest texel is exactly 1.
    float highest = std::ranges::max(heights);
    for (float& height : heights) height /= highest;
    return heights;
}

Texture makeTile() {
    std::vector<float> heights = makePuffs();
    std::vector<uint8_t> pixels;
    auto height = [&](int x, int y) { return heights[texel(x, y)]; };
    for (int y = 0; y < tileSize; y++)
        for (int x = 0; x < tileSize; x++) {
            vec2 slope{height(x + 1, y) - height(x - 1, y), height(x, y + 1) - height(x, y - 1)};
            // Neighbours that differ by 0.0625 have a slope of 0.0625 * 128 = 8, stored as 8 / 32
            // + 0.5 = 0.75. Level ground is 0.5, and what is steeper than 16 is cut off.
            slope = glm::clamp(slope * (tileSize / 2.0f / (2 * steepest)) + 0.5f, vec2(0), vec2(1));
            for (float value : {height(x, y), slope.x, slope.y, 1.0f}) pixels.push_back(uint8_t(value * 255 + 0.5f));
        }
    return Texture({tileSize, tileSize}, Texture::Rgba8, Texture::Smooth | Texture::Repeat | Texture::Mipmaps,
                   pixels.data());
}

// The sectors in sight, as the first one and their number.
std::pair<int, int> sectorsIn(const View& view) {
    vec2 half = vec2(view.aspect(), 1) * view.heightAt(1) / 2.0f;
    vec3 pole = glm::conjugate(view.rotation) * axisUp;
    // With straight up or down in the picture, every heading is in sight and the corners no longer
    // bound them.
    if (std::abs(pole.x) <= half.x * std::abs(pole.z) && std::abs(pole.y) <= half.y * std::abs(pole.z))
        return {0, sectors};
    auto heading = [&](vec2 corner) { return yawOf(view.rotation * vec3(corner * half, 1)); };
    float middle = heading({0, 0}), widest = 0;
    for (vec2 corner : {vec2(-1, -1), {1, -1}, {-1, 1}, {1, 1}})
        widest = std::max(widest, std::abs(shortestAngle(middle, heading(corner))));
    // Sectors are 22.5 degrees wide. A middle of 0 and a widest of 40 give -2 to 1, returned as
    // sector 14 and a count of 4. Rounding down, not towards zero, keeps those left of 0 right.
    int first = int(std::floor((middle - widest) * sectors / 360)),
        last = int(std::floor((middle + widest) * sectors / 360));
    return {(first + sectors) % sectors, std::min(last - first + 1, sectors)};
}
} // namespace

void CloudSea::prepare() {
    if (shader) return;
    std::string common = std::string(frameSource) + puffSource;
    shader = Shader("clouds", common + vertexSource, common + lightSource + fragmentSource, {}, worldUnits);
    puffs = makeTile();

    // The ring at 0 closes the net under the eye. With the 105 from 3 m on, each 7% farther out, a
    // spoke has 106 points.
    std::vector<float> rings{0};
    for (float radius = 3; radius < 3500; radius *= 1.07f) rings.push_back(radius);
    std::vector<vec3> places;
    // One spoke more than there are, on top of the first, so the last sector finds its neighbour
    // without wrapping. That makes 161 * 106 = 17066 points, which 16 bit indices can still count.
    for (int spoke = 0; spoke <= spokes; spoke++)
        for (float radius : rings) {
            float turn = glm::radians(float(spoke) * 360 / spokes);
            places.emplace_back(std::sin(turn), std::cos(turn), radius);
        }
    // Each sector stands here twice, so that those in sight always follow each other.
    std::vector<uint16_t> indices;
    size_t across = rings.size();
    for (size_t spoke = 0; spoke < 2 * spokes; spoke++)
        for (size_t ring = 0; ring + 1 < across; ring++) {
            size_t near = spoke % spokes * across + ring, beside = near + across;
            for (size_t corner : {near, near + 1, beside, beside, near + 1, beside + 1})
                indices.push_back(uint16_t(corner));
        }
    // Ten spokes of 105 meshes with 6 indices each: 6300.
    sectorIndices = int(indices.size()) / (2 * sectors);
    net = VertexArray::create();
    net.bind();
    points = Buffer(Buffer::Vertices, places.data(), places.size() * sizeof(vec3));
    triangles = Buffer(Buffer::Indices, indices.data(), indices.size() * sizeof(uint16_t));
    net.attributes(points, sizeof(vec3), {{0, 3}});
    // Bound while the net is, so the vertex array remembers it and draw() need only bind the net.
    triangles.bind();
}

void CloudSea::draw(const View& view, const Look& look, bool seenThrough) {
    // With the first picture of a place that has some, not when somebody gets up to them.
    if (look.clouds > 0 || look.cloudHeight != 0) prepare();
    if (look.clouds <= 0 || (seenThrough && look.milk <= 0)) return;
    shader.use();
    puffs.bind(3);
    shader.set("sea", vec4(look.cloudHeight - view.position.y, look.cloudSize, look.clouds, 0));
    shader.set("top", decoded(look.cloudTop));
    shader.set("foot", decoded(look.cloudFoot));
    shader.set("seenThrough", seenThrough ? 1.0f : 0.0f);
    setFaces(Faces::All); // the eye may be below
    net.bind();
    auto [first, count] = sectorsIn(view);
    // Sector 14 with a count of 4 runs from index 88200 to 113400, across the seam into the second
    // round.
    drawIndexed(count * sectorIndices, first * sectorIndices);
}
