/*
 * Colours earth by its depth below the lawn and makes the tile of small motifs strewn in it.
 * EarthPaint packs the look of each layer into vectors once and hands them to a shader with set();
 * earthAt() in the GLSL picks layer and bed from the depth and mixes tone, motif and seam.
 * makeMotifTile() draws each motif into a channel of its own, and the number of a motif in the
 * look selects that channel.
 */
#include "engine/render/world/passes/EarthPaint.h"

#include "engine/base/Random.h"
#include "engine/render/world/passes/FrameBlock.h"

// With layers of 25 metres and 2 beds in each, a bed is 12.5 metres high: a depth of 40 falls into
// bed 3, which is the second bed of layer 1 and so takes half its colour from earthBed. The waves
// depend on the place in the world, so surfaces that meet agree there. Motif 0 is none, and 1 to 4
// read red to alpha. Seams are clamped to the borders between beds, so none appears at the lawn
// itself.
const char* const earthSource = R"(
uniform vec4 earthDark[7], earthLight[7], earthAccent[7], earthBed[7]; // w: pattern, motif, shine, motif
uniform vec3 earthLayers; // height of the lawn, metres a layer, beds in each; 0: none

struct Earth {
    vec3 color, light; // the light tone of its layer
    float shine;
};

float crisp(float edge, float value) {
    float soft = clamp(fwidth(value), 0.01, 0.3);
    return smoothstep(edge - soft, edge + soft, value);
}

Earth earthAt(vec3 world, vec4 tones, vec4 motifs) {
    float slow = sin(world.x * 0.45 + sin(world.z * 0.3)) + sin(world.z * 0.5 + 1.0 + sin(world.x * 0.25));
    float depth = earthLayers.x - world.y + slow * 0.12 + (tones.r - 0.5) * 0.5;
    float bedHeight = earthLayers.y / earthLayers.z;
    int beds = int(earthLayers.z), bed = clamp(int(floor(depth / bedHeight)), 0, 7 * beds - 1), i = bed / beds;
    int pattern = int(earthDark[i].w), motif = int(earthLight[i].w);
    vec3 dark = earthDark[i].rgb, light = earthLight[i].rgb, accent = earthAccent[i].rgb;
    if ((bed - i * beds) % 2 == 1) {
        motif = int(earthBed[i].w);
        dark = mix(dark, earthBed[i].rgb, 0.5);
        light = mix(light, earthBed[i].rgb, 0.5);
    }

    // Thin sheets, each of its own tone, with a crack between them.
    float sheet = depth / 1.7 + 0.25 * slow, within = fract(sheet);
    float sheetTone = 0.6 * fract(floor(sheet) * 0.618) - 0.3;
    float crack = 1.0 - crisp(0.035, min(within, 1.0 - within));

    float band = crisp(0.0, sin(world.y * 3.4 + (tones.r - 0.5) * 2.6 + slow * 0.9));
    float shape = crisp(0.5, motif > 0 ? motifs[motif - 1] : 0.0);
    float tone = 0.1 + 0.6 * tones.r + 0.1 * tones.a, marked = 0.0;
    if (pattern == 1) {
        tone -= 0.1;
        marked = 0.4 * smoothstep(0.84, 0.9, tones.b); // only the larger ones
    } else if (pattern == 2) {
        tone += 0.32 * band - 0.16;
    } else if (pattern == 3) {
        tone = 0.92 * band + 0.08 * tones.a;
    } else if (pattern == 4) {
        tone = 0.15 * tones.r + 0.75 * smoothstep(0.4, 1.0, tones.g);
        marked = 1.0 - smoothstep(0.1, 0.45, tones.g);
    }
    tone += sheetTone - 0.45 * crack;
    bool quiet = accent.g > light.g && earthAccent[i].w == 0.0; // pale marks would look like something to find
    marked = max(marked, (quiet ? 0.5 : 0.85) * shape);

    // A lighter seam under each bed hides where the next one begins.
    float border = abs(depth - bedHeight * clamp(round(depth / bedHeight), 1.0, 7.0 * earthLayers.z - 1.0));
    float seam = 1.0 - crisp(0.08, border);
    vec3 color = mix(mix(dark, light, clamp(tone, 0.0, 1.0)), accent, marked);
    return Earth(decode(mix(color, mix(light, vec3(1.0), 0.25), seam)), decode(light),
                 earthAccent[i].w * marked * (1.0 - seam));
}
)";

// A depth of at least 1 keeps the height of a layer above 0, which set() would take for no paint
// at all.
EarthPaint::EarthPaint(const EarthLook& look, float lawn, float depth)
    : layers(lawn, std::max(depth, 1.f) / EarthLook::layerCount, 1) {
    constexpr float bedHeight = 12.5f; // about
    // At least one bed, as the shader divides by this number. Layers of 25 metres get 2, layers of
    // 5 metres would round to 0 and get 1.
    layers.z = std::max(1.f, std::round(layers.y / bedHeight));
    for (int i = 0; i < EarthLook::layerCount; i++) {
        const EarthLayer& layer = look.layer(i);
        // The alpha carries a number rather than opacity; the shader turns it back with int().
        dark[i] = layer.dark.withAlpha(float(layer.pattern)).vector();
        light[i] = layer.light.withAlpha(float(layer.motif)).vector();
        accent[i] = layer.accent.withAlpha(layer.shine).vector();
        bed[i] = layer.bedTone.withAlpha(float(layer.bedMotif)).vector();
    }
}

void EarthPaint::set(const Shader& shader) const {
    // Set even without paint, or the shader would keep the layers of the ground drawn before.
    shader.set("earthLayers", layers);
    if (layers.y <= 0) return;
    shader.set("earthDark", dark);
    shader.set("earthLight", light);
    shader.set("earthAccent", accent);
    shader.set("earthBed", bed);
}

namespace {
// The shader of the cut divides its place by the same 4.8, so both have to change together.
constexpr float side = 4.8f;  // metres of the tile
constexpr float slope = 0.1f; // metres from a rim to where its hill ends

// Each takes a place in metres from the middle, and tells how far it is from the rim, above 0 inside.
float drop(vec2 at, float size) {
    // From the middle the rim is about 0.73 sizes up, 0.8 to each side and 1.6 down.
    const float up = at.y / size; // thinner at the top
    return size * (0.8f - 0.3f * up) - glm::length(at * vec2(1, 0.8f));
}
// A band from 0.53 to 0.97 sizes around the middle.
float ring(vec2 at, float size) { return size * 0.22f - std::abs(glm::length(at) - size * 0.75f); }
float star(vec2 at, float size) {
    constexpr float fifth = glm::two_pi<float>() / 5;
    float turn = std::atan2(at.x, at.y) / fifth;
    // Folds all ten half points of the star onto one, so a single edge is enough to measure.
    turn = std::abs(turn - std::round(turn)) * fifth;
    const vec2 p = glm::length(at) * vec2(std::sin(turn), std::cos(turn));
    // From the tip to the next inner corner.
    const vec2 tip(0, size), inner = size * 0.5f * vec2(std::sin(fifth / 2), std::cos(fifth / 2));
    const vec2 edge = glm::normalize(inner - tip);
    return -glm::dot(p - tip, vec2(-edge.y, edge.x));
}
// Beyond the straight part, one size up and down, the distance is taken to its end, which rounds
// the tips.
float stick(vec2 at, float size) {
    return size * 0.16f - glm::length(vec2(at.x, std::max(std::abs(at.y) - size, 0.f)));
}

// One kind, strewn over a grid that goes on beyond its edges.
void strew(std::vector<uint8_t>& pixels, int pixelsAcross, int channel, int across, vec2 sizes,
           float (*shape)(vec2, float)) {
    // Seeded by the channel, so each kind gets its own pattern, whatever is strewn into the
    // others.
    Random chance(uint64_t(channel + 1));
    const float cell = side / float(across), pixel = side / float(pixelsAcross);
    for (int i = 0; i < across * across; i++) {
        // Squaring favours the small: a draw of 0.5 goes a quarter of the way, for drops from 0.06
        // to 0.2 metres to 0.095.
        const float large = chance.range(0.f, 1.f), size = lerp(sizes.x, sizes.y, large * large); // few are large
        const float turn = chance.range(0.f, glm::two_pi<float>());
        const vec2 middle =
            (vec2(i % across, i / across) + vec2(chance.range(0.2f, 0.8f), chance.range(0.2f, 0.8f))) * cell;
        // Leaves about a third of the cells empty. It comes after the other draws, so a skipped
        // cell uses up as many numbers as a filled one.
        if (chance.range(0.f, 1.f) < 0.35f) continue;
        const float reach = size * 1.3f + slope;
        const vec2 x(std::cos(turn), std::sin(turn)), y(-x.y, x.x);
        const ivec2 first(glm::floor((middle - reach) / pixel)), last(glm::ceil((middle + reach) / pixel));
        for (int py = first.y; py <= last.y; py++)
            for (int px = first.x; px <= last.x; px++) {
                const vec2 way = (vec2(px, py) + 0.5f) * pixel - middle;
                const float inside = shape({glm::dot(way, x), glm::dot(way, y)}, size);
                // What sticks out on one side comes in on the other, so the tile repeats without a
                // break: with 256 pixels, -3 becomes 253 and 258 becomes 2.
                const ivec2 at((px + pixelsAcross) % pixelsAcross, (py + pixelsAcross) % pixelsAcross);
                uint8_t& value = pixels[size_t(at.y * pixelsAcross + at.x) * 4 + size_t(channel)];
                // The rim gives 127, and 0.05 metres inside gives 191. Taking the larger value
                // joins motifs that overlap instead of letting the later one erase the earlier.
                value = std::max(value, uint8_t(clamp01(0.5f + 0.5f * inside / slope) * 255));
            }
    }
}
} // namespace

// The order of the channels is what earthAt() counts on. Pixels start at 0, far outside any motif.
Texture makeMotifTile() {
    constexpr int size = 256;
    std::vector<uint8_t> pixels(size * size * 4);
    strew(pixels, size, 0, 8, {0.06f, 0.2f}, drop);
    strew(pixels, size, 1, 7, {0.08f, 0.3f}, ring);
    strew(pixels, size, 2, 7, {0.08f, 0.28f}, star);
    strew(pixels, size, 3, 9, {0.07f, 0.16f}, stick);
    return Texture({size, size}, Texture::Rgba8, Texture::Smooth | Texture::Repeat | Texture::Mipmaps, pixels.data());
}
