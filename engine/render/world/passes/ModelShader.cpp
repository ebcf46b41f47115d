/*
 * Builds the GLSL programs for models, all from one vertex stage, so that a model stands in the
 * same place in the picture, in the shadow map and in the measuring of the hero. That stage takes
 * joints and colours from textures, places each vertex relative to the eye and hands on what the
 * fragment stage needs. The words in `kind` switch parts of both stages through #ifdef: SHADOW
 * leaves out all that serves light and colour, FADING adds how much is left, and OPENED and GLASS
 * change how the fragment ends.
 */
#include "engine/render/world/passes/ModelShader.h"

#include "engine/render/world/passes/FrameBlock.h"

namespace {
// A row of `joints` holds 256 matrices of three texels: slot 300 lies at x = 132, y = 1. Each
// texel is a row of the matrix, its shift in w. `where.y` is packed: bits 0 to 14 palette, 15
// sunken, 16 posed, 17 to 24 travel, 25 to 31 wind. At travel 255 the eye isn't subtracted, so the
// thing goes along with it. Cross products of the rows keep normals upright under uneven scales.
// `pressed` scales along the ray from the eye: with `nearest` at -10, a point at -6 goes to -9.8,
// on the same pixel.
const char* const vertexSource = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in uint joint;
layout(location = 3) in vec4 material; // gloss, glow, softness, occlusion
layout(location = 4) in uint pair;
layout(location = 5) in vec3 kind;     // blend, metal, opacity
layout(location = 6) in uvec2 where;   // first joint; palette, sunken, whether the joints are posed, how far it travels, wind
layout(location = 7) in vec4 change;   // hue, glow, opacity, fog
layout(location = 8) in vec4 tint;
layout(location = 9) in vec4 light;

uniform sampler2D joints;
uniform sampler2D palettes;
uniform float stray; // of the drawn level

out vec3 vPlace;
#ifdef FADING
out float vLeft;
#endif
#ifndef SHADOW
out vec3 vNormal, vColor, vLight;
out vec4 vMaterial;
out vec4 vKind; // metal, opacity, fog, stray
#endif

vec3 turnHue(vec3 color, float degrees) {
    float high = max(color.r, max(color.g, color.b)), range = high - min(color.r, min(color.g, color.b));
    if (range < 0.001) return color;
    vec3 from = vec3(5.0, 3.0, 1.0);
    float hue = high == color.r   ? (color.g - color.b) / range
                : high == color.g ? (color.b - color.r) / range + 2.0
                                  : (color.r - color.g) / range + 4.0;
    vec3 k = mod(from + hue + degrees / 60.0, 6.0);
    return high - range * clamp(min(k, 4.0 - k), 0.0, 1.0);
}

// What is sunk into a wall stays where it is in the picture, but lies flat behind the hero and the cut.
vec3 pressed(vec3 place) {
    const float from = 0.1, flattened = 0.05; // metres behind them; of what stands out from there on
    float hero = dot(sight.xyz, cut.xyz) - 0.05, at = dot(place, cut.xyz);
    float nearest = min(cut.w, mix(cut.w, hero, smoothstep(1.8, 1.2, asideOfSight(place)))) - from;
    return at > nearest && at < -1.0 ? place * (nearest + (at - nearest) * flattened) / at : place;
}

void main() {
    int slot = int(where.x) + ((where.y & 0x10000u) != 0u ? int(joint) : 0);
    ivec2 texel = ivec2((slot & 255) * 3, slot >> 8);
    vec4 x = texelFetch(joints, texel, 0), y = texelFetch(joints, texel + ivec2(1, 0), 0),
         z = texelFetch(joints, texel + ivec2(2, 0), 0);
    // The eye goes off first: far from the middle of the world the sum would lose millimetres.
    vec3 way = vec3(dot(x.xyz, position), dot(y.xyz, position), dot(z.xyz, position));
    float wind = float(where.y >> 25) / 127.0;
    if (wind > 0.0) { // gusts cross the land, and what stands higher gives way further
        float gust = eye.w * 1.602212 + x.w * 0.17 + z.w * 0.11; // whole turns in the 1000 s after which it begins anew
        way.xz += wind * abs(way.y) * vec2(0.03, 0.02) * (sin(gust) + 0.4 * sin(gust * 3.0 + way.x * 2.0));
    }
    vPlace = vec3(x.w, y.w, z.w) - eye.xyz * (1.0 - float(where.y >> 17 & 255u) / 255.0) + way;
    gl_Position = toClip * vec4((where.y & 0x8000u) != 0u ? pressed(vPlace) : vPlace, 1.0);
#ifdef FADING
    vLeft = change.z;
#endif
#ifndef SHADOW
    vNormal = vec3(dot(cross(y.xyz, z.xyz), normal), dot(cross(z.xyz, x.xyz), normal), dot(cross(x.xyz, y.xyz), normal));
    ivec2 entry = ivec2(int(pair) * 2, int(where.y & 0x7fffu));
    vec4 foot = texelFetch(palettes, entry, 0);
    vec3 color = mix(foot.rgb, texelFetch(palettes, entry + ivec2(1, 0), 0).rgb, kind.x);
    if (foot.a > 0.5 && change.x != 0.0) color = turnHue(color, change.x);
    vColor = decode(color * (foot.a > 0.5 ? tint.rgb : vec3(1.0)));
    vec3 outwards = normalize(vNormal);
    float edge = 1.0 - clamp(dot(outwards, normalize(-vPlace)), 0.0, 1.0);
    vLight = decode(light.rgb) * light.a * mix(0.03, 1.0, edge * edge) +
             vColor * lampsAt(vPlace, outwards) * (0.5 + 0.5 * material.w);
    vMaterial = vec4(material.x, max(material.y, change.y), material.zw);
    vKind = vec4(kind.y, kind.z * change.z, change.w, stray * length(x.xyz));
#endif
}
)";

// With OPENED, `seenThrough` 0 keeps points of which at least 0.995 is left and 1 keeps the
// others, so that two draws share out the surface without overlap. Colours come out multiplied by
// their opacity already; glass adds its mirroring on top, which therefore shows even where it is
// nearly clear. An opacity of 0.2 stays 0.2 where the surface faces the eye and rises to 0.92 at
// the rim; with `solid` at 1 it is 0.2 everywhere and mirrors nothing. Back faces turn their
// normal round and don't mirror either.
const char* const fragmentSource = R"(
in vec3 vPlace, vNormal, vColor, vLight;
in vec4 vMaterial;
in vec4 vKind;
out vec4 picture;
#ifdef OPENED
uniform float seenThrough; // 0 draws what is whole, 1 the rest
#endif
#ifdef GLASS
uniform float opens;
uniform float solid; // 1 for what is no glass, and fades evenly, without a rim that stays
#endif

void main() {
#ifdef OPENED
    float left = leftBefore(vPlace);
    if ((left < 0.995) != (seenThrough > 0.5)) discard;
#endif
    Surface s;
    s.color = vColor;
    s.normal = normalize(vNormal);
    s.place = vPlace;
    s.gloss = vMaterial.x;
    s.glow = vMaterial.y;
    s.softness = vMaterial.z;
    s.occlusion = vMaterial.w;
    s.metal = vKind.x;
    s.skylit = s.rim = 1.0;
#ifdef GLASS
    if (!gl_FrontFacing) s.normal = -s.normal;
#endif
    // From where the round skin would be: the coarser one would lie in the shadow of its own finer corners.
    s.sunlit = shadowAt(vPlace + s.normal * vKind.w, s.normal);
#ifdef GLASS
    s.sunlit = 0.6 + 0.4 * s.sunlit; // light comes from behind, too
#endif
    vec3 color = finish(fogged(lit(s) + vLight, vPlace, vKind.z));
#ifdef GLASS
    // Clear in the middle, nearly full at the rim.
    float edge = (1.0 - solid) * (1.0 - clamp(dot(s.normal, normalize(-vPlace)), 0.0, 1.0));
    float opacity = vKind.y < 0.999 ? mix(vKind.y, mix(vKind.y, 1.0, 0.9), pow(edge, 1.6)) : 1.0;
    // Taut skin mirrors the world, however clear it is: the sky, the ground below the horizon, and a window of sun.
    vec3 mirrored = reflect(normalize(vPlace), s.normal);
    vec3 world = mix(groundLight.rgb * 0.6, skyColor(mirrored), smoothstep(-0.1, 0.06, mirrored.y));
    float window = smoothstep(0.93, 0.965, dot(mirrored, toSun.xyz));
    vec3 mirror = gl_FrontFacing ? world * (0.16 + 0.6 * edge * edge) + sun.rgb * 0.35 * window : vec3(0.0);
    mirror *= s.gloss * (1.0 - solid);
    picture = vec4(color * opacity + mirror * (1.0 - color), opacity);
    if (opens > 0.5) picture *= leftBefore(vPlace);
#elif defined(OPENED)
    picture = vec4(color * left, left);
#else
    picture = vec4(color, 1.0);
#endif
}
)";

// Reads no light and no material, only `vPlace`, which the vertex stage writes for every kind.
// With `paint.y` at 0 the grey stays as given; at 1 it is multiplied by what the air lets through,
// which is less than 1 for fog only beyond `fogStart.x`.
const char* const heroSource = R"(
in vec3 vPlace;
out vec4 picture;
uniform vec2 paint; // a grey; whether fog and clouds count
void main() {
    float air = exp(-fog.w * fogginess(vPlace) * max(length(vPlace) - fogStart.x, 0.0)) * leftInMilk(vPlace);
    picture = vec4(vec3(paint.x * mix(1.0, air, paint.y)), 1.0);
}
)";

// Of each 4 x 4 places as many stay as are left, spread so evenly that the blur of shadows leaves no pattern.
const char* const fadingShadowSource = R"(
in float vLeft;
void main() {
    ivec2 at = ivec2(gl_FragCoord.xy);
    int other = at.x ^ at.y;
    int turn = (other & 1) * 8 + (at.y & 1) * 4 + (other & 2) + (at.y >> 1 & 1);
    if ((float(turn) + 0.5) / 16.0 >= vLeft) discard;
}
)";

// The vertex stage gets `frameSource` here, but a fragment that uses it must bring its own. What a
// fragment reads has to be written for its `kind`: `vNormal` and the like are missing with SHADOW,
// and `vLeft` is there only with FADING.
Shader make(const char* name, const std::string& fragment, std::string_view kind) {
    return Shader(name, std::string(frameSource) + vertexSource, fragment, kind, worldUnits);
}
} // namespace

// The order of the parts matters, as GLSL knows a function only after its declaration. An empty
// `kind` gives the opaque shader, whose alpha is 1.
Shader makeModelShader(const char* name, std::string_view kind) {
    return make(name, std::string(frameSource) + lightSource + fragmentSource, kind);
}
// The empty main writes no colour; depth is written without it.
Shader makeModelShadowShader() { return make("model shadow", "void main() {}", "SHADOW"); }
// Needs both words, as FADING alone would still compute light and colour. With 0.25 left, turns 0
// to 3 of 16 stay, since 3.5 / 16 is below it and 4.5 / 16 isn't.
Shader makeFadingShadowShader() { return make("fading shadow", fadingShadowSource, "SHADOW FADING"); }
Shader makeHeroShader() { return make("hero", std::string(frameSource) + heroSource, "SHADOW"); }
