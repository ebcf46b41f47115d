/*
 * GLSL text that the world's shaders are put together from, and the C++ twin of its colour
 * decoding. The first string has the uniform block and the functions for sky, fog, clouds, the
 * sight of the hero, lamps and the final encoding. The second one reads that block and calls
 * skyColor() and milky(), so it has to follow the first in a program. A fragment shader fills a
 * Surface, with `sunlit` taken from shadowAt(), and passes it through lit(), fogged() and
 * finish(). That one comes last, because the others add and mix decoded colours and it encodes the
 * result.
 */
#include "engine/render/world/passes/FrameBlock.h"

// Does on the CPU what decode() does in the shaders, so that colours set from C++ can be added and
// mixed with theirs. A channel of 0.5 becomes about 0.218, while 0 and 1 stay as they are.
// Channels must not be negative, or std::pow gives NaN. The exponent is the inverse of the one in
// finish(): change one and the others have to follow.
vec3 decoded(const Color& color) { return {std::pow(color.r, 2.2f), std::pow(color.g, 2.2f), std::pow(color.b, 2.2f)}; }

// The block has to follow FrameBlock member by member. Only the order counts, not the names:
// `heroMiddle` here is `hero` there. Both consist of mat4 and vec4 alone, which std140 packs
// without gaps; a lone float or vec3 could shift all that follows. `fogStart.y` may be 8 at most,
// the length of the lamp arrays. At half its reach a lamp keeps 0.75 * 0.75, about 0.56 of its
// light. finish() bends what is above 0.6: a brightest channel of 1 becomes 0.6 + 0.4 * (1 -
// exp(-1)), about 0.85, and the curve starts with slope 1, so no edge shows.
const char* const frameSource = R"(
layout(std140) uniform Frame {
    mat4 toClip, toShadow, toFarShadow;
    vec4 eye, ahead, toSun, sun, skyLight, groundLight, rim, lamp, lampLight, heroMiddle, heroHalf;
    vec4 skyTop, skyMiddle, skyHorizon, skyBelow, milk, fog, fogStart, grassDark, grassLight;
    vec4 cut, sight;
    vec4 lamps[8], lampColors[8];
};

vec3 decode(vec3 color) { return pow(color, vec3(2.2)); }

// The sky in that direction; far things and reflections take their colours from it too.
vec3 skyColor(vec3 direction) {
    if (ahead.w > 0.5) {
        float side = sqrt(max(0.0, 1.0 - pow(max(dot(direction, ahead.xyz), 0.0), 2.0)));
        return mix(skyMiddle.rgb, skyTop.rgb, smoothstep(0.05, 0.68, side * ahead.w));
    }
    float height = clamp(direction.y, 0.0, 1.0);
    vec3 color = mix(skyHorizon.rgb, skyMiddle.rgb, smoothstep(0.0, 0.25, height));
    color = mix(color, skyTop.rgb, smoothstep(0.1, 0.8, height));
    color = mix(color, skyBelow.rgb, smoothstep(0.0, 0.45, -direction.y));
    float glow = max(dot(direction, toSun.xyz), 0.0);
    return color + sun.rgb * (0.05 * pow(glow, 6.0) + 0.12 * pow(glow, 60.0));
}

// How much fog there is: little round the hero.
float fogginess(vec3 place) { return mix(0.125, 1.0, smoothstep(1.5, 5.0, length(place - heroMiddle.xyz))); }

// Clouds that somebody climbs or falls through lie below him, and are thin towards the sky: from 0 there to 1.
float mistAt(vec3 way) { return 1.0 - smoothstep(-0.25, 0.55, way.y); }
vec3 milkColor(vec3 way) { return mix(mix(milk.rgb, skyMiddle.rgb, 0.4), milk.rgb, mistAt(way)); }

// What is left of things there. Whoever is looked at stays in sight, a hole in the clouds shows what he falls to, and the
// sky counts as not too far, or it would vanish at the first touch.
const float beforeMilk = 11.0; // metres
float leftInMilk(vec3 place) {
    if (milk.w <= 0.0) return 1.0;
    float aside = smoothstep(12.0, 40.0, length(place.xz - heroMiddle.xz));
    float left = exp(-milk.w * aside * clamp(length(place) - beforeMilk, 0.0, 24.0));
    return mix(mix(0.88, 0.76, mistAt(normalize(place))), 1.0, left);
}
vec3 milky(vec3 color, vec3 place) {
    if (milk.w <= 0.0) return color;
    return mix(milkColor(normalize(place)), color, leftInMilk(place));
}

// How far the hero's body is from where that place lies in the picture, in metres at him.
float besideHero(vec3 place, float far, float along) {
    vec3 off = place * far / max(along, 0.01) - heroMiddle.xyz;
    off -= heroHalf.xyz * clamp(dot(off, heroHalf.xyz) / max(dot(heroHalf.xyz, heroHalf.xyz), 0.01), -1.0, 1.0);
    return length(off);
}

// What is left of a thing there that would hide the hero. Seen from the eye, a window opens round him, and what is right
// before the eye fades; but no floor does, or he would stand on a hole. From below, only what is right under him counts
// as one.
float leftBefore(vec3 place) {
    float far = length(heroMiddle.xyz), along = dot(place, heroMiddle.xyz) / far;
    float hides = (1.0 - smoothstep(0.55, 1.05, besideHero(place, far, along))) * (1.0 - smoothstep(far - 0.5, far - 0.15, along));
    float left = min(1.0 - 0.86 * hides, smoothstep(0.4, 0.5, length(place) / far));
    float edge = smoothstep(0.0, 0.5, heroMiddle.w) * smoothstep(1.0, 2.0, far - along);
    return mix(1.0, left, max(smoothstep(0.35, 0.6, place.y - heroMiddle.w), edge));
}

// Metres from the line between the eye and the hero.
float asideOfSight(vec3 place) {
    return length(place - sight.xyz * dot(place, sight.xyz) / max(dot(sight.xyz, sight.xyz), 0.01));
}

// How far a place lies inside the round window that the earth leaves there, in metres.
float inSight(vec3 place) {
    const float radius = 0.92, before = 0.3;
    float far = length(sight.xyz), along = dot(place, sight.xyz) / max(far, 0.01);
    return min(min(radius - asideOfSight(place), far - before - along), place.y - sight.w);
}

// What the lamps of the place bring to a surface.
vec3 lampsAt(vec3 place, vec3 normal) {
    vec3 light = vec3(0.0);
    for (int i = 0; i < int(fogStart.y); i++) {
        vec3 toLamp = lamps[i].xyz - place;
        float squared = dot(toLamp, toLamp), part = max(1.0 - squared / (lamps[i].w * lamps[i].w), 0.0);
        light += lampColors[i].rgb * part * part * max(0.45 + 0.55 * dot(normal, toLamp) * inversesqrt(squared + 1e-4), 0.0);
    }
    return light;
}

// Fuller colours, bright ones bent below white, most of it keeping the hue; then encoded for the screen.
vec3 finish(vec3 color) {
    color = max(mix(vec3(dot(color, vec3(0.2126, 0.7152, 0.0722))), color, 1.08), 0.0);
    float brightest = max(color.r, max(color.g, color.b));
    if (brightest > 0.6) {
        vec3 bent = 0.6 + 0.4 * (1.0 - exp(-(vec3(color) - 0.6) / 0.4));
        vec3 each = mix(color, bent, step(0.6, color));
        vec3 kept = color * (0.6 + 0.4 * (1.0 - exp(-(brightest - 0.6) / 0.4))) / brightest;
        color = mix(each, kept, 0.667);
    }
    return pow(color, vec3(1.0 / 2.2));
}
)";

// Both shadow functions move the place 1.6 texels along its normal before they look, or a surface
// would shade itself. While `rim.w` is 0 there is no far map, and everything far counts as sunny.
// The weights in shadowAt() add up to 4 - 3s + 7 + 1 + 3s = 12 along each axis, hence the division
// by 144. In lit() creases darken dark colours more than bright ones: with an occlusion of 0.5, a
// channel of 0 keeps 0.5 of the sky's light, and one of 0.8 keeps 0.5 / (0.5 + 0.5 * 0.4), about
// 0.71.
const char* const lightSource = R"(
uniform sampler2DShadow shadowMap, farShadowMap;

struct Surface {
    vec3 color, normal, place; // decoded; pointing outwards; relative to the eye
    float occlusion, gloss, glow, softness, metal;
    float sunlit;              // 0 in shadow
    float skylit;              // 0 far below the ground
    float rim;
};

// Shadows of giant things alone, up to 130 m away.
float farShadowAt(vec3 place, vec3 normal) {
    if (rim.w <= 0.0) return 1.0;
    vec3 p = (toFarShadow * vec4(place + normal * rim.w * 1.6, 1.0)).xyz;
    vec2 border = abs(p.xy - 0.5) * 2.0;
    float inside = 1.0 - smoothstep(0.8, 0.98, max(border.x, border.y));
    if (inside <= 0.0 || p.z >= 1.0) return 1.0;
    if (sun.w > 1.5) return mix(1.0, texture(farShadowMap, p), inside);
    vec2 texel = vec2(0.6, -0.6) / float(textureSize(farShadowMap, 0).x);
    float light = texture(farShadowMap, vec3(p.xy + texel.xx, p.z)) + texture(farShadowMap, vec3(p.xy + texel.xy, p.z)) +
                  texture(farShadowMap, vec3(p.xy + texel.yx, p.z)) + texture(farShadowMap, vec3(p.xy + texel.yy, p.z));
    return mix(1.0, light * 0.25, inside);
}

// 1 in the sun. Blurred over 3 x 3 places, as far apart as evens out the grain of fading shadows, which comes again after
// 4 texels; where the near map ends, the far one takes over.
float shadowAt(vec3 place, vec3 normal) {
    if (sun.w < 0.5) return 1.0;
    vec3 p = (toShadow * vec4(place + normal * toSun.w * 1.6, 1.0)).xyz;
    vec2 border = abs(p.xy - 0.5) * 2.0;
    float inside = 1.0 - smoothstep(0.86, 0.98, max(border.x, border.y));
    float far = inside < 1.0 ? farShadowAt(place, normal) : 1.0;
    if (inside <= 0.0 || p.z >= 1.0) return far;
    float light = 0.0;
    if (sun.w > 1.5) return mix(far, texture(shadowMap, p), inside);
    // Nine looks between texels weigh five by five of them like a tent: thin slanted shadows show no teeth.
    vec2 size = vec2(textureSize(shadowMap, 0)), at = p.xy * size + 0.5, s = fract(at), corner = at - s - 0.5;
    mat3x2 weights = mat3x2(4.0 - 3.0 * s, vec2(7.0), 1.0 + 3.0 * s);
    mat3x2 steps = mat3x2((3.0 - 2.0 * s) / weights[0] - 2.0, (3.0 + s) / 7.0, s / weights[2] + 2.0);
    for (int y = 0; y < 3; y++)
        for (int x = 0; x < 3; x++)
            light += weights[x].x * weights[y].y / 144.0 *
                     texture(shadowMap, vec3((corner + vec2(steps[x].x, steps[y].y)) / size, p.z));
    return mix(far, light, inside);
}

vec3 lit(Surface s) {
    vec3 toEye = normalize(-s.place);
    float facing = clamp(dot(s.normal, toEye), 0.0, 1.0), a = s.occlusion;

    // Light creeps round soft forms.
    float sunPart = s.sunlit * smoothstep(-s.softness * 0.5, 0.92, dot(s.normal, toSun.xyz));
    vec3 sky = mix(groundLight.rgb, skyLight.rgb, smoothstep(-0.9, 0.9, s.normal.y));
    sky = mix(sky, vec3(0.102, 0.078, 0.361), 0.35 * (1.0 - sunPart));
    sky *= 0.5 + 0.5 * s.skylit;
    // Blue light would turn yellow helmets olive and faces grey.
    sky.r = mix(sky.r, max(sky.r, sky.g * 1.25), clamp((s.color.r - s.color.g) * 3.0, 0.0, 1.0));
    vec3 creases = a / (a + (1.0 - a) * (1.0 - 0.75 * s.color));
    vec3 color = s.color * (sun.rgb * sunPart * (0.65 + 0.35 * a) + sky * creases);

    vec3 toLamp = lamp.xyz - s.place;
    float distance = length(toLamp), reach = clamp(1.0 - distance / lamp.w, 0.0, 1.0);
    float lampPart = reach * reach * smoothstep(-0.6, 0.95, dot(s.normal, toLamp) / distance);
    color += s.color * lampLight.rgb * lampPart * (0.5 + 0.5 * a);

    // A warm band where light turns to shade makes skin and vinyl.
    color += 0.64 * s.softness * s.color * s.color * sun.rgb * sunPart * (1.0 - sunPart);
    float edge = 1.0 - facing;
    color += s.rim * rim.rgb * pow(edge, 3.5) * a * smoothstep(-0.9, 0.5, s.normal.y) * (0.45 + 0.55 * s.sunlit) *
             mix(vec3(1.0), s.color, 0.6);

    vec3 mirrored = reflect(-toEye, s.normal), mirroredSky = skyColor(mirrored) * fogStart.z;
    float spot = max(dot(mirrored, toSun.xyz), 0.0);
    color += mirroredSky * (0.04 + 0.5 * edge * edge * edge * edge) * 0.8 * s.gloss * a;
    color += sun.rgb * s.sunlit * pow(spot, mix(14.0, 110.0, s.gloss)) * s.gloss * s.gloss * 0.5;
    if (s.metal > 0.0) {
        float grey = dot(mirroredSky, vec3(0.333));
        vec3 shine = mix(mirroredSky, vec3(1.06, 1.0, 0.92) * grey, 0.75);
        vec3 metal = s.color * (shine + 0.6 * sun.rgb * sunPart + 0.22 + lampLight.rgb * lampPart) +
                     sun.rgb * s.sunlit * pow(spot, 60.0) * 0.5;
        color = mix(color, metal, s.metal);
    }
    return mix(color, s.color * 1.15, s.glow);
}

vec3 fogged(vec3 color, vec3 place, float amount) {
    float distance = length(place);
    float density = 1.0 - exp(-fog.w * fogginess(place) * max(distance - fogStart.x, 0.0));
    vec3 behind = mix(skyColor(place / distance), fog.rgb, groundLight.w);
    return milky(mix(color, behind, density * amount), place);
}
)";
