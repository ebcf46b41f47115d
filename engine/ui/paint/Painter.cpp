#include "engine/ui/paint/Painter.h"

#include "engine/ui/paint/Stickers.h"

namespace {
enum Kind { ShapeKind, GlowKind, LetterKind, StickerKind, PictureKind };
constexpr int mostClips = 64;
enum Unit { StickerUnit, LetterUnit, PictureUnit, ClipUnit };

const char* const vertexSource = R"(
layout(location = 0) in vec4 axes;
layout(location = 1) in vec4 place;   // origin; start and turn of the pie
layout(location = 2) in vec4 area;    // low and high corner of what is drawn, in own units
layout(location = 3) in vec4 form;    // shape: half size, rim (or drop), blur; picture and letter: low and high corner in the atlas
layout(location = 4) in vec4 details; // shape: corners; letter: growth in field pixels, units of one field pixel
layout(location = 5) in vec4 top;
layout(location = 6) in vec4 bottom;
layout(location = 7) in vec4 rim;
layout(location = 8) in uvec4 flags;  // kind, clip, end of the gradient, grey
uniform mat4 toClip;
uniform float unitPixels;
out vec2 local;
out vec2 spot;
out vec2 read;
flat out vec4 shape, extra, topColor, bottomColor, rimColor;
flat out vec3 pie; // start, turn, pixels of one own unit
flat out uvec4 kind;
void main() {
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    local = mix(area.xy, area.zw, corner);
    spot = axes.xy * local.x + axes.zw * local.y + place.xy;
    read = mix(form.xy, form.zw, vec2(corner.x, 1.0 - corner.y));
    shape = form;
    extra = details;
    topColor = top;
    bottomColor = bottom;
    rimColor = rim;
    kind = flags;
    pie = vec3(place.zw, sqrt(abs(axes.x * axes.w - axes.y * axes.z)) * unitPixels);
    gl_Position = toClip * vec4(spot, 0.0, 1.0);
})";

const char* const pixelSource = R"(
uniform sampler2D stickers, letters, picture, clips;
in vec2 local;
in vec2 spot;
in vec2 read;
flat in vec4 shape, extra, topColor, bottomColor, rimColor;
flat in vec3 pie;
flat in uvec4 kind;
out vec4 color;

// Distance to the edge of a box round the origin; corners run clockwise from the top left.
float edge(vec2 p, vec2 halfSize, vec4 corners) {
    vec2 side = p.x < 0.0 ? corners.xw : corners.yz;
    float radius = p.y > 0.0 ? side.x : side.y;
    vec2 q = abs(p) - halfSize + radius;
    return min(max(q.x, q.y), 0.0) + length(max(q, 0.0)) - radius;
}
vec4 multiplied(vec4 c) { return vec4(c.rgb * c.a, c.a); }

void main() {
    float pixels = pie.z;
    if (kind.x == 0u) {
        float d = edge(local, shape.xy, extra);
        float t = clamp((shape.y - local.y) / (2.0 * shape.y) * 255.0 / float(kind.z), 0.0, 1.0);
        color = multiplied(mix(topColor, bottomColor, t));
        if (shape.z > 0.0 && shape.w == 0.0)
            color = mix(color, rimColor.a * vec4(rimColor.rgb, 1.0) + color * (1.0 - rimColor.a),
                        clamp((d + shape.z) * pixels + 0.5, 0.0, 1.0));
        if (shape.w > 0.0) {
            float owner = edge(local - vec2(0.0, shape.z), shape.xy, extra);
            color *= (1.0 - smoothstep(-shape.w, shape.w, d)) * clamp(0.5 + owner * pixels, 0.0, 1.0);
        } else {
            color *= clamp(0.5 - d * pixels, 0.0, 1.0);
        }
    } else if (kind.x == 1u) {
        color = multiplied(topColor) * clamp(1.0 - length(local / shape.xy), 0.0, 1.0);
    } else if (kind.x == 2u) {
        float d = 12.0 - texture(letters, read).r * 16.0 - extra.x;
        color = multiplied(topColor) * clamp(0.5 - d * extra.y * pixels, 0.0, 1.0);
    } else {
        color = (kind.x == 3u ? texture(stickers, read, -0.6) : texture(picture, read)) * multiplied(topColor);
        color.rgb = mix(color.rgb, vec3(dot(color.rgb, vec3(0.3, 0.59, 0.11))), float(kind.w) / 255.0);
    }
    if (pie.y < 1.0) {
        float at = fract(atan(local.x, local.y) / 6.2831853 - pie.x);
        float inside = at < pie.y ? min(at, pie.y - at) : -min(at - pie.y, 1.0 - at);
        color *= clamp(inside * 6.2831853 * length(local) * pixels + 0.5, 0.0, 1.0);
    }
    for (int clip = int(kind.y); clip > 0;) {
        vec4 turn = texelFetch(clips, ivec2(0, clip), 0), box = texelFetch(clips, ivec2(1, clip), 0);
        vec4 corners = texelFetch(clips, ivec2(2, clip), 0), more = texelFetch(clips, ivec2(3, clip), 0);
        vec2 p = turn.xy * spot.x + turn.zw * spot.y + box.xy;
        color *= clamp(0.5 - edge(p, box.zw, corners) * more.y, 0.0, 1.0);
        clip = int(more.x);
    }
})";

uint32_t bytes(const Color& color, float alpha = 1) {
    auto part = [](float value, int shift) { return uint32_t(std::lround(clamp01(value) * 255)) << shift; };
    return part(color.r, 0) | part(color.g, 8) | part(color.b, 16) | part(color.a * alpha, 24);
}

vec4 corners(const Box& box) { return {box.min, box.max}; }
} // namespace

struct Painter::Quad {
    vec2 x, y, origin, pie{0, 1};
    vec4 area, form{0}, details{0};
    uint32_t top = 0, bottom = 0, rim = 0;
    uint8_t kind = 0, clip = 0, gradientEnd = 255, grey = 0;
};

struct Painter::Gpu {
    Shader shader{"interface", vertexSource, pixelSource};
    Buffer instances{Buffer::Vertices}, indices;
    VertexArray array = VertexArray::create();
    Texture letters{Fonts::atlasSize, Texture::R8}, clips{{4, mostClips}, Texture::Rgba32F, 0};
    Shelves letterRoom{Fonts::atlasSize, 1};
    Stickers stickers;

    explicit Gpu(const std::vector<StickerRecipe>& recipes) : stickers(recipes) {
        const uint32_t corners[] = {0, 1, 2, 2, 1, 3};
        indices = Buffer(Buffer::Indices, corners, sizeof corners);
        array.bind();
        indices.bind();
        using Type = VertexArray;
        instances.upload("", 1);
        array.attributes(instances, sizeof(Quad),
                         {{0, 4, Type::Float, offsetof(Quad, x)},
                          {1, 4, Type::Float, offsetof(Quad, origin)},
                          {2, 4, Type::Float, offsetof(Quad, area)},
                          {3, 4, Type::Float, offsetof(Quad, form)},
                          {4, 4, Type::Float, offsetof(Quad, details)},
                          {5, 4, Type::Byte, offsetof(Quad, top)},
                          {6, 4, Type::Byte, offsetof(Quad, bottom)},
                          {7, 4, Type::Byte, offsetof(Quad, rim)},
                          {8, 4, Type::Byte, offsetof(Quad, kind), false, false, true}},
                         true);
    }

    // The letter's place in the atlas, in whole pixels.
    Box find(const Glyph& glyph) {
        if (glyph.corner.x < 0) {
            std::vector<uint8_t> field = Fonts::field(glyph);
            if (!letterRoom.place(glyph.pixels + 1, glyph.corner)) glyph.corner = ivec2(0), glyph.pixels = ivec2(0);
            letters.update(glyph.corner, glyph.pixels, field.data());
        }
        return {vec2(glyph.corner) / vec2(Fonts::atlasSize),
                vec2(glyph.corner + glyph.pixels) / vec2(Fonts::atlasSize)};
    }
};

Painter::Painter(const std::vector<StickerRecipe>& stickers) : gpu(std::make_unique<Gpu>(stickers)) {}
Painter::~Painter() = default;

void Painter::begin(ivec2 screen) {
    mat4 matrix(1);
    matrix[0][0] = 2 / float(screen.x);
    matrix[1][1] = 2 / float(screen.y);
    matrix[3] = {-1, -1, 0, 1};
    begin(matrix, 1);
}

void Painter::begin(const mat4& toClip, float unitPixels) {
    this->toClip = toClip;
    this->unitPixels = unitPixels;
    clips.assign(4, vec4(0));
    clipStack.clear();
    pose = {};
    alpha = 1;
    grey = 0;
    other = nullptr;
}

void Painter::end() { flush(); }

void Painter::flush() {
    if (quads.empty()) return;
    gpu->shader.use();
    gpu->shader.set("toClip", toClip);
    gpu->shader.set("unitPixels", unitPixels);
    gpu->shader.set("stickers", StickerUnit);
    gpu->shader.set("letters", LetterUnit);
    gpu->shader.set("picture", PictureUnit);
    gpu->shader.set("clips", ClipUnit);
    if (clips.size() > 4) gpu->clips.update({0, 0}, {4, int(clips.size() / 4)}, clips.data());
    gpu->stickers.texture().bind(StickerUnit);
    gpu->letters.bind(LetterUnit);
    (other ? *other : gpu->letters).bind(PictureUnit);
    gpu->clips.bind(ClipUnit);
    gpu->array.bind();
    gpu->instances.upload(quads.data(), quads.size() * sizeof(Quad));
    setBlend(Blend::On);
    drawIndexed(6, 0, int(quads.size()));
    quads.clear();
}

void Painter::pushClip(const Box& box, vec4 corners) {
    if (clips.size() / 4 == mostClips) {
        // Those that still hold move to the front of a new list.
        flush();
        std::vector<vec4> old(clips.begin() + 4, clips.end());
        clips.resize(4);
        for (int& number : clipStack) {
            auto from = old.begin() + (number - 1) * 4;
            int parent = &number == clipStack.data() ? 0 : (&number)[-1];
            number = int(clips.size() / 4);
            clips.insert(clips.end(), from, from + 4);
            clips.back().x = float(parent);
        }
    }
    Affine toBox = Affine{pose.x, pose.y, pose.point(box.center())}.inverse();
    clips.push_back({toBox.x, toBox.y});
    clips.push_back({toBox.origin, box.size() * 0.5f});
    clips.push_back(corners);
    float parent = clipStack.empty() ? 0 : float(clipStack.back());
    clips.push_back({parent, std::sqrt(std::abs(pose.area())) * unitPixels, 0, 0});
    clipStack.push_back(int(clips.size() / 4 - 1));
}

void Painter::popClip() {
    if (!clipStack.empty()) clipStack.pop_back();
}

Painter::Quad& Painter::add(int kind, const Box& area) {
    Quad& quad = quads.emplace_back();
    quad.x = pose.x;
    quad.y = pose.y;
    quad.origin = pose.origin;
    quad.area = corners(area);
    quad.kind = uint8_t(kind);
    quad.clip = uint8_t(clipStack.empty() ? 0 : clipStack.back());
    quad.grey = uint8_t(clamp01(grey) * 255);
    return quad;
}

void Painter::shape(const Box& box, const ShapeStyle& style) { shape(box, style, box.grown(style.blur + 1)); }

void Painter::shape(const Box& box, const ShapeStyle& style, const Box& visible) {
    vec2 half = box.size() * 0.5f;
    if (half.x <= 0 || half.y <= 0) return;
    Quad& quad = add(style.glow ? GlowKind : ShapeKind, visible.moved(-box.center()));
    quad.origin = pose.point(box.center());
    quad.pie = {style.pieStart, style.pieTurn};
    quad.form = {half, style.blur > 0 ? style.drop : style.rim, style.blur};
    quad.details = glm::min(style.corners, vec4(std::min(half.x, half.y)));
    quad.top = bytes(style.top, alpha);
    quad.bottom = bytes(style.bottom, alpha);
    quad.rim = bytes(style.rimColor, alpha);
    quad.gradientEnd = uint8_t(std::clamp(style.gradientEnd, 0.004f, 1.0f) * 255);
}

void Painter::sticker(const Box& square, std::string_view name, const Color& tint) {
    // The usual size serves up to 170 units.
    bool large = square.size().y * std::sqrt(std::abs(pose.area())) * unitPixels > 170;
    const Sticker* sticker = gpu->stickers.find(name, large);
    if (!sticker) return;
    vec2 size = square.size();
    Quad& quad = add(StickerKind, {square.min + sticker->part.min * size, square.min + sticker->part.max * size});
    quad.form = corners(sticker->atlas);
    quad.top = bytes(tint, alpha);
}

void Painter::picture(const Texture& texture, const Box& box, const Box& part, const Color& tint) {
    if (other && other != &texture) flush();
    other = &texture;
    Quad& quad = add(PictureKind, box);
    quad.form = corners(part);
    quad.top = bytes(tint, alpha);
}

void Painter::letters(const TextLayout& layout, float grow, float drop, const Color* color) {
    float fieldPixel = layout.size / float(Fonts::fieldSize);
    for (const TextLayout::Letter& letter : layout.letters) {
        const Glyph& glyph = *letter.glyph;
        if (glyph.box.size().x <= 0) continue;
        vec2 pen = letter.pen - vec2(0, drop);
        Box area{pen + glyph.box.min * layout.size, pen + glyph.box.max * layout.size};
        if (glyph.sticker) {
            char name[12];
            snprintf(name, sizeof name, "%X", unsigned(glyph.code));
            if (!color) sticker(area, name, Color(1, 1, 1, letter.color.a));
            continue;
        }
        Box atlas = gpu->find(glyph);
        Quad& quad = add(LetterKind, area);
        quad.form = corners(atlas);
        quad.details = {grow / fieldPixel, fieldPixel, 0, 0};
        quad.top = bytes(color ? *color : letter.color, alpha);
    }
}

void Painter::text(const TextLayout& layout, const TextStyle& style) {
    float shrunk = style.size > 0 ? layout.size / style.size : 1;
    float outline = std::min(style.outline * shrunk, layout.size * (Fonts::fieldOuter - 1) / Fonts::fieldSize);
    if (style.drop > 0) letters(layout, outline, style.drop * shrunk, &style.outlineColor);
    if (style.outline > 0) letters(layout, outline, 0, &style.outlineColor);
    letters(layout, 0, 0, nullptr);
}

void Painter::addSticker(const std::string& name, const StickerPicture& picture) { gpu->stickers.add(name, picture); }
