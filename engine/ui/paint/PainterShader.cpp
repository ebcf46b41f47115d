/*
 * Turns quads into pixels: the vertex stage unpacks a record into corners and flat values, and the
 * pixel stage works out a colour and a coverage from them. The kind picks the coverage: distance
 * to a rounded box, a fading ellipse, a distance field of a letter, or a full picture. The pie and
 * the clipping box then multiply it, and the colour leaves multiplied by its alpha, so blending
 * has to expect that. Both programs share the two sources; a define adds the part for fading
 * letters. The kinds are tested as bare numbers, which have to keep step with PainterKind.
 */
#include "engine/ui/paint/PainterShader.h"

namespace {
// The strings must match the sampler names in the sources below; `clips` is read in the vertex
// stage, the other two for each pixel.
constexpr Shader::Unit units[] = {{"stickers", PictureUnit}, {"letters", LetterUnit}, {"clips", ClipUnit}};

// The corners come from gl_VertexID alone: 0 to 3 give low left, low right, high left and high
// right of `area`. A clip takes four texels and a row holds 32 clips, so clip 37 starts at texel
// 20 of row 1. A cut of the pie is a direction whose dot product with a place is positive on the
// kept side: start 0 and turn 0.25 give (1, 0) and (0, 1), which keeps the top right quarter. Past
// half a turn one positive side is enough, hence the negative sign. A full turn adds 1000, so
// nothing is cut.
const char* const vertexSource = R"(
layout(location = 0) in vec4 axes;
layout(location = 1) in vec4 place;   // origin; start and turn of the pie; fading letters: growth and drop
layout(location = 2) in vec4 area;    // low and high corner of what is drawn, in own units
layout(location = 3) in vec4 form;    // shape: half size, rim (or drop), blur; others: low and high corner in the atlas
layout(location = 4) in vec4 details; // shape: corners; letter: growth in field pixels, units of one field pixel
                                      // fading letters: `form` is where the fields of two begin, these are the fields
layout(location = 5) in vec4 top;
layout(location = 6) in vec4 bottom;
layout(location = 7) in vec4 rim;
layout(location = 8) in uvec4 flags;  // kind, clip, end of the gradient, grey
uniform mat4 toClip;
uniform float unitPixels;
uniform sampler2D clips;
out vec4 spot; // in own units, and in those of the clipping box
out vec2 read;
flat out vec4 shape, extra, topColor, bottomColor, rimColor, pie, clipBox, clipCorners;
flat out vec4 scales; // pixels of one own unit, and of one of the clip's; what the pie adds; end of the gradient
flat out uvec2 kind;
void main() {
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    vec2 local = mix(area.xy, area.zw, corner), at = axes.xy * local.x + axes.zw * local.y + place.xy;
    ivec2 clip = ivec2(flags.y & 31u, flags.y >> 5) * ivec2(4, 1);
    vec4 turn = texelFetch(clips, clip, 0);
    clipBox = texelFetch(clips, clip + ivec2(1, 0), 0);
    clipCorners = texelFetch(clips, clip + ivec2(2, 0), 0);
    spot = vec4(local, turn.xy * at.x + turn.zw * at.y + clipBox.xy);
    bool fades = flags.x == 4u;
    read = fades ? place.zw : flags.x < 2u ? vec2(0.0) : mix(form.xy, form.zw, vec2(corner.x, 1.0 - corner.y));
    shape = form;
    extra = details;
    topColor = top;
    bottomColor = bottom;
    rimColor = rim;
    kind = flags.xw;
    scales = vec4(sqrt(abs(axes.x * axes.w - axes.y * axes.z)) * unitPixels, texelFetch(clips, clip + ivec2(3, 0), 0).x,
                  1000.0, 255.0 / float(flags.z));
    // The two cuts of a pie, as directions into it.
    pie = vec4(0.0);
    if (place.w < 1.0 && !fades) {
        vec2 a = place.z * 6.2831853 + vec2(0.0, place.w * 6.2831853);
        pie = vec4(cos(a.x), -sin(a.x), -cos(a.y), sin(a.y));
        scales.z = place.w > 0.5 ? -0.5 : 0.5; // the sign tells a cut-out from a slice
    }
    gl_Position = toClip * vec4(at, 0.0, 1.0);
})";

// No branch that costs much: small and software renderers run through all of them for every pixel.
const char* const pixelSource = R"(
uniform sampler2D stickers, letters;
in vec4 spot;
in vec2 read;
flat in vec4 shape, extra, topColor, bottomColor, rimColor, pie, clipBox, clipCorners, scales;
flat in uvec2 kind;
out vec4 color;

#ifdef FADES
// How far inside of a letter a place of its field lies, in the field's pixels. `field` packs its corner and its size.
float depth(vec2 place, vec2 field) {
    vec2 atlas = vec2(textureSize(letters, 0));
    vec2 corner = vec2(mod(field.x, atlas.x), floor(field.x / atlas.x));
    vec2 size = vec2(mod(field.y, atlas.x), floor(field.y / atlas.x)), near = clamp(place, vec2(0.0), size);
    float level = textureLod(letters, (corner + vec2(near.x, size.y - near.y)) / atlas, 0.0).r;
    return place == near ? level * 16.0 - 12.0 : -1000.0;
}
vec4 ink(vec4 color) { return vec4(color.rgb * color.a, color.a); }
#endif

// Distance to the edge of a box round the origin; corners run clockwise from the top left.
float edge(vec2 p, vec2 halfSize, vec4 corners) {
    vec2 side = p.x < 0.0 ? corners.xw : corners.yz;
    float radius = p.y > 0.0 ? side.x : side.y;
    vec2 q = abs(p) - halfSize + radius;
    return min(max(q.x, q.y), 0.0) + length(max(q, 0.0)) - radius;
}

void main() {
    vec2 local = spot.xy;
    float pixels = scales.x, cover;
    color = topColor;
    if (kind.x == 0u) {
        float d = edge(local, shape.xy, extra);
        float t = clamp((shape.y - local.y) / (2.0 * shape.y) * scales.w, 0.0, 1.0);
        color = mix(topColor, bottomColor, t);
        color.rgb *= color.a;
        if (shape.w > 0.0) {
            float owner = edge(local - vec2(0.0, shape.z), shape.xy, extra);
            cover = (1.0 - smoothstep(-shape.w, shape.w, d)) * clamp(0.5 + owner * pixels, 0.0, 1.0);
        } else {
            float ring = clamp((d + shape.z) * pixels + 0.5, 0.0, 1.0) * (shape.z > 0.0 ? rimColor.a : 0.0);
            color = color * (1.0 - ring) + vec4(rimColor.rgb, 1.0) * ring;
            cover = clamp(0.5 - d * pixels, 0.0, 1.0);
        }
    } else {
        color.rgb *= color.a;
        vec4 picture = texture(stickers, read);
        float d = 12.0 - texture(letters, read).r * 16.0 - extra.x;
        cover = kind.x == 1u ? clamp(1.0 - length(local / shape.xy), 0.0, 1.0)
              : kind.x == 2u ? clamp(0.5 - d * extra.y * pixels, 0.0, 1.0) : 1.0;
        if (kind.x == 3u) {
            color *= picture;
            color.rgb = mix(color.rgb, vec3(dot(color.rgb, vec3(0.3, 0.59, 0.11))), float(kind.y) / 255.0);
        }
#ifdef FADES
        if (kind.x == 4u) {
            vec2 left = local - shape.xy, right = local - shape.zw, drop = vec2(0.0, read.y);
            vec4 deep = vec4(depth(left, extra.xy), depth(right, extra.zw), depth(left + drop, extra.xy),
                             depth(right + drop, extra.zw));
            vec2 letter = clamp(0.5 + deep.xy * pixels, 0.0, 1.0);
            vec4 clear = clamp(0.5 - (deep + read.x) * pixels, 0.0, 1.0);
            color = ink(rimColor) * (1.0 - clear.x * clear.y * clear.z * clear.w);
            color = mix(mix(color, ink(topColor), letter.x), ink(bottomColor), letter.y);
        }
#endif
    }
    float first = dot(local, pie.xy), second = dot(local, pie.zw);
    float inside = scales.z < 0.0 ? max(first, second) : min(first, second);
    cover *= clamp(inside * pixels + abs(scales.z), 0.0, 1.0);
    cover *= clamp(0.5 - edge(spot.zw, clipBox.zw, clipCorners) * scales.y, 0.0, 1.0);
    color *= cover;
})";
} // namespace

// Serves the kinds 0 to 3. A fading letter sent through this program would fill its box with its
// `top` colour, since its coverage stays at 1. A letter's edge lies at a field level of 0.75: 12 -
// 0.75 * 16 is 0, which gives half coverage when nothing is grown.
Shader makePainterShader() { return {"interface", vertexSource, pixelSource, {}, units}; }
// Both letters of a pair are read in one quad, so the second can be mixed over the first. Their
// outline is one minus the product of what four grown shapes leave clear, which keeps overlaps
// from counting twice. Field corners are packed by the atlas width: 2058 in an atlas 1024 wide
// means column 10, row 2.
Shader makeFadingPainterShader() { return {"fading interface", vertexSource, pixelSource, "FADES", units}; }
