#include "engine/ui/paint/Painter.h"

#include "engine/render/gpu/Buffer.h"
#include "engine/render/gpu/Draw.h"
#include "engine/render/gpu/Shader.h"
#include "engine/render/gpu/Texture.h"
#include "engine/ui/paint/Stickers.h"

namespace {
enum Kind { ShapeKind, GlowKind, LetterKind, PictureKind, FadingKind };
enum Unit { PictureUnit, LetterUnit, ClipUnit };
constexpr int clipRow = 32 * 4; // texels: 32 clips
constexpr Shader::Unit units[] = {{"stickers", PictureUnit}, {"letters", LetterUnit}, {"clips", ClipUnit}};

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

vec4 corners(const Box& box) { return {box.min, box.max}; }

// Fills a picture with this many units; the origin lies bottom left.
mat4 flatMatrix(vec2 units) {
    mat4 matrix(1);
    matrix[0][0] = 2 / units.x;
    matrix[1][1] = 2 / units.y;
    matrix[3] = {-1, -1, 0, 1};
    return matrix;
}
} // namespace

struct Painter::Gpu {
    Shader shader{"interface", vertexSource, pixelSource, {}, units};
    Shader fadingShader{"fading interface", vertexSource, pixelSource, "FADES", units};
    Buffer instances{Buffer::Vertices}, indices;
    VertexArray array = VertexArray::create();
    Texture letters{Fonts::atlasSize, Texture::R8}, clips{{clipRow, 4}, Texture::Rgba32F, 0};
    Shelves letterRoom{Fonts::atlasSize};
    Stickers stickers;

    Gpu(const std::vector<StickerRecipe>& recipes, const std::string& cacheFolder) : stickers(recipes, cacheFolder) {
        const uint16_t corners[] = {0, 1, 2, 2, 1, 3};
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
                          {8, 4, Type::Short, offsetof(Quad, kind), false, false, true}},
                         true);
    }

    std::vector<vec4> placedClips; // signs of the world have none of their own, and find what they need

    void showClips(const std::vector<vec4>& wanted) {
        if (wanted.size() <= placedClips.size() &&
            std::ranges::equal(wanted, std::span(placedClips).first(wanted.size())))
            return;
        const int rows = int(wanted.size() + clipRow - 1) / clipRow;
        if (rows > clips.size().y) clips = Texture({clipRow, rows * 2}, Texture::Rgba32F, 0);
        placedClips = wanted;
        placedClips.resize(size_t(rows * clipRow));
        clips.update({0, 0}, {clipRow, rows}, placedClips.data());
    }

    std::unordered_map<const Glyph*, Box> placedLetters;

    // The letter's place in the atlas, 0 to 1; false without room for it.
    bool find(const Glyph& glyph, Box& place) {
        auto found = placedLetters.find(&glyph);
        if (found == placedLetters.end()) {
            GlyphField field = Fonts::field(glyph);
            ivec2 corner;
            if (!letterRoom.place(field.size + 1, corner)) return false;
            letters.update(corner, field.size, field.pixels.data());
            vec2 whole(Fonts::atlasSize);
            found = placedLetters.emplace(&glyph, Box{vec2(corner) / whole, vec2(corner + field.size) / whole}).first;
        }
        place = found->second;
        return true;
    }
    void forgetLetters() {
        placedLetters.clear();
        letterRoom = Shelves(Fonts::atlasSize);
    }
};

Painter::Painter(const std::vector<StickerRecipe>& stickers, const std::string& cacheFolder)
    : gpu(std::make_unique<Gpu>(stickers, cacheFolder)) {
    forgetDrawings();
}
Painter::~Painter() = default;

void Painter::begin(ivec2 screen) {
    if (gpu->stickers.beginPicture()) forgetDrawings();
    begin(flatMatrix(vec2(screen)), 1);
}

void Painter::begin(const mat4& toClip, float unitPixels) {
    quads.clear();
    this->toClip = toClip;
    this->unitPixels = unitPixels;
    clips = {vec4(0), {0, 0, 1, 1}, vec4(0), vec4(1)}; // everything lies in the middle of number 0
    clip = 0;
    pose = {};
    alpha = 1;
    grey = 0;
    tint = {};
    showAll();
    other = nullptr;
}

void Painter::end() { flush(); }

void Painter::beginDrawing() { begun = {quads.size(), pose.origin, gpu->stickers.texels(), true}; }

void Painter::keep(Drawing& drawing) const {
    drawing.atlases = begun.isWhole ? atlases : 0;
    if (!begun.isWhole) return;
    drawing.quads.assign(quads.begin() + ptrdiff_t(begun.quads), quads.end());
    drawing.origin = begun.origin;
    drawing.unitPixels = unitPixels;
    drawing.texels = gpu->stickers.texels() - begun.texels;
}

bool Painter::repeat(const Drawing& drawing, vec2 origin) {
    if (drawing.atlases != atlases || (drawing.texels > 0 && drawing.unitPixels != unitPixels)) return false;
    const size_t before = quads.size();
    quads.insert(quads.end(), drawing.quads.begin(), drawing.quads.end());
    if (const vec2 moved = origin - drawing.origin; moved != vec2(0))
        for (size_t i = before; i < quads.size(); i++) quads[i].origin += moved;
    gpu->stickers.repeat(drawing.texels);
    return true;
}

void Painter::forgetDrawings() {
    static int last = 0;
    atlases = ++last;
}

void Painter::flush() {
    begun.isWhole = false;
    if (quads.empty()) return;
    gpu->showClips(clips);
    const bool fades = std::ranges::find(quads, FadingKind, &Quad::kind) != quads.end();
    const Shader& shader = fades ? gpu->fadingShader : gpu->shader;
    shader.use();
    shader.set("toClip", toClip);
    shader.set("unitPixels", unitPixels);
    (other ? *other : gpu->stickers.texture()).bind(PictureUnit);
    gpu->letters.bind(LetterUnit);
    gpu->clips.bind(ClipUnit);
    gpu->array.bind();
    gpu->instances.upload(quads.data(), quads.size() * sizeof(Quad));
    setBlend(Blend::On);
    drawIndexed(6, 0, int(quads.size()));
    quads.clear();
}

int Painter::makeClip(const Box& box, vec4 corners) {
    int number = int(clips.size() / 4);
    Affine toBox = Affine{pose.x, pose.y, pose.point(box.center())}.inverse();
    clips.push_back({toBox.x, toBox.y});
    clips.push_back({toBox.origin, box.size() * 0.5f});
    clips.push_back(glm::min(corners, vec4(std::min(box.size().x, box.size().y) * 0.5f)));
    clips.push_back({std::sqrt(std::abs(pose.area())) * unitPixels, 0, 0, 0});
    return number;
}

// The area is given in units of the pose; `center` is what pies are cut round.
Painter::Quad& Painter::add(int kind, vec2 center, Box area, Box atlas) {
    if (window) {
        Box whole = area;
        area = {glm::clamp(window->min, area.min, area.max), glm::clamp(window->max, area.min, area.max)};
        vec2 texels = atlas.size() / whole.size(); // its rows run down
        atlas = {
            {atlas.min.x + (area.min.x - whole.min.x) * texels.x, atlas.min.y + (whole.max.y - area.max.y) * texels.y},
            {atlas.max.x + (area.max.x - whole.max.x) * texels.x, atlas.max.y + (whole.min.y - area.min.y) * texels.y}};
    }
    Quad& quad = quads.emplace_back();
    quad.x = pose.x;
    quad.y = pose.y;
    quad.origin = pose.point(center);
    quad.pie = pie;
    quad.area = corners(area.moved(-center));
    quad.form = corners(atlas);
    quad.kind = uint16_t(kind);
    quad.clip = uint16_t(clip);
    quad.grey = uint16_t(clamp01(grey) * 255);
    return quad;
}

uint32_t Painter::bytes(const Color& color) const {
    auto part = [](float value, int shift) { return uint32_t(clamp01(value) * 255 + 0.5f) << shift; };
    return part(color.r * tint.r, 0) | part(color.g * tint.g, 8) | part(color.b * tint.b, 16) |
           part(color.a * tint.a * alpha, 24);
}

void Painter::shape(const Box& box, const ShapeStyle& style) {
    vec2 half = box.size() * 0.5f;
    if (half.x <= 0 || half.y <= 0) return;
    vec4 rounded = glm::min(style.corners, vec4(std::min(half.x, half.y)));
    auto put = [&](const Box& area) {
        Quad& quad = add(style.glow ? GlowKind : ShapeKind, box.center(), area);
        quad.form = {half, style.blur > 0 ? style.drop : style.rim, style.blur};
        quad.details = rounded;
        quad.top = bytes(style.top);
        quad.bottom = bytes(style.bottom);
        quad.rim = bytes(style.rimColor);
        quad.gradientEnd = uint16_t(std::clamp(style.gradientEnd, 0.004f, 1.0f) * 255);
    };
    Box whole = box.grown(style.blur + 1);
    // Nothing is seen of a shadow below its owner: a large one is drawn in four strips round that hole.
    float corner = std::max(std::max(rounded.x, rounded.y), std::max(rounded.z, rounded.w)) + 2;
    Box hole = box.moved({0, style.drop}).grown(-corner);
    hole = {glm::max(hole.min, whole.min), glm::min(hole.max, whole.max)};
    if (style.blur <= 0 || glm::any(glm::lessThan(hole.size(), vec2(64)))) return put(whole);
    put({{whole.min.x, hole.max.y}, whole.max});
    put({whole.min, {whole.max.x, hole.min.y}});
    put({{whole.min.x, hole.min.y}, {hole.min.x, hole.max.y}});
    put({{hole.max.x, hole.min.y}, {whole.max.x, hole.max.y}});
}

void Painter::sticker(const Box& square, std::string_view name, const Color& tint) {
    float pixels = square.size().y * std::sqrt(std::abs(pose.area())) * unitPixels;
    Sticker sticker;
    Stickers::Found found = gpu->stickers.find(name, pixels, sticker);
    if (found == Stickers::Found::NoRoom) {
        flush();
        gpu->stickers.makeRoom();
        forgetDrawings();
        found = gpu->stickers.find(name, pixels, sticker);
    }
    if (found != Stickers::Found::Yes) return;
    vec2 size = square.size();
    Box area{square.min + sticker.part.min * size, square.min + sticker.part.max * size};
    add(PictureKind, square.center(), area, sticker.atlas).top = bytes(tint);
}

void Painter::picture(const Texture& texture, const Box& box, const Box& part, const Color& tint) {
    flush();
    other = &texture;
    add(PictureKind, box.center(), box, part).top = bytes(tint);
    flush();
    other = nullptr;
}

Box Painter::fieldOf(const Glyph& glyph) {
    Box place;
    if (gpu->find(glyph, place)) return place;
    flush();
    gpu->forgetLetters();
    forgetDrawings();
    gpu->find(glyph, place);
    return place;
}

void Painter::letters(const TextLayout& layout, float grow, float drop, const Color* color) {
    float fieldPixel = layout.size / float(Fonts::fieldSize);
    for (const TextLayout::Letter& letter : layout.letters) {
        const Glyph& glyph = *letter.glyph;
        if (glyph.sticker || glyph.box.size().x <= 0) continue;
        vec2 pen = letter.pen - vec2(0, drop);
        Box area{pen + glyph.box.min * layout.size, pen + glyph.box.max * layout.size};
        Quad& quad = add(LetterKind, pen, area, fieldOf(glyph));
        quad.details = {grow / fieldPixel, fieldPixel, 0, 0};
        quad.top = bytes(color ? *color : letter.color);
    }
}

void Painter::emoji(const TextLayout& layout) {
    for (const TextLayout::Letter& letter : layout.letters) {
        const Glyph& glyph = *letter.glyph;
        if (!glyph.sticker) continue;
        char name[12];
        snprintf(name, sizeof name, "%X", unsigned(glyph.code));
        sticker({letter.pen + glyph.box.min * layout.size, letter.pen + glyph.box.max * layout.size}, name,
                Color(1, 1, 1, letter.color.a));
    }
}

void Painter::text(const TextLayout& layout, const TextStyle& style) {
    const float shrunk = style.size > 0 ? layout.size / style.size : 1, drop = style.drop * shrunk;
    const float outline = std::min(style.outline * shrunk, layout.size * (Fonts::fieldOuter - 1) / Fonts::fieldSize);
    const bool isSingle = outline <= 0 && drop <= 0;
    if (const float shown = alpha * tint.a * style.color.a; shown < 1 && !isSingle) {
        if (shown <= 0) return;
        fadingLetters(layout, outline, drop, style.outlineColor.withAlpha(style.outlineColor.a * style.color.a));
    } else {
        if (drop > 0) letters(layout, outline, drop, &style.outlineColor);
        if (outline > 0) letters(layout, outline, 0, &style.outlineColor);
        letters(layout, 0, 0, nullptr);
    }
    emoji(layout);
}

// Outlines would show through fading letters and through each other. So a line is cut at the middle of each letter, and
// every piece puts together by itself what the letters at its two ends show in it.
void Painter::fadingLetters(const TextLayout& layout, float grow, float drop, const Color& outline) {
    using Letter = TextLayout::Letter;
    constexpr float size = Fonts::fieldSize;
    const float pixel = layout.size / size; // of the fields, by which all is counted here
    std::vector<const Letter*> seen;
    float low = 0, high = 0; // from the pens
    for (const Letter& letter : layout.letters) {
        const Glyph& glyph = *letter.glyph;
        if (glyph.sticker || glyph.box.size().x <= 0) continue;
        seen.push_back(&letter);
        low = std::min(low, glyph.box.min.y * size - drop / pixel);
        high = std::max(high, glyph.box.max.y * size);
        fieldOf(glyph); // from now on there is room for all of them
    }
    if (seen.empty()) return;
    constexpr float far = 1e6f; // where nothing is seen
    const vec2 start = seen[0]->pen;
    auto boxOf = [&](const Letter& letter) {
        const vec2 pen = (letter.pen - start) / pixel;
        return Box{pen + letter.glyph->box.min * size, pen + letter.glyph->box.max * size};
    };
    auto piece = [&](const Letter* left, const Letter* right) {
        const Letter& known = left ? *left : *right;
        const float line = (known.pen.y - start.y) / pixel;
        Quad quad;
        quad.x = pose.x * pixel;
        quad.y = pose.y * pixel;
        quad.origin = pose.point(start);
        quad.area = {boxOf(known).min.x, line + low, boxOf(known).max.x, line + high};
        quad.pie = {grow / pixel, drop > 0 ? drop / pixel : far};
        quad.form = vec4(far);
        for (int i : {0, 1}) {
            const Letter* letter = i ? right : left;
            if (!letter) continue;
            const Box box = boxOf(*letter), field = fieldOf(*letter->glyph);
            const vec2 whole(Fonts::atlasSize), corner = field.min * whole, extent = field.size() * whole;
            quad.area[2 * i] = box.center().x;
            quad.form[2 * i] = box.min.x;
            quad.form[2 * i + 1] = box.min.y;
            quad.details[2 * i] = corner.x + corner.y * whole.x;
            quad.details[2 * i + 1] = extent.x + extent.y * whole.x;
            (i ? quad.bottom : quad.top) = bytes(letter->color);
        }
        quad.rim = bytes(outline);
        quad.kind = FadingKind;
        quad.clip = uint16_t(clip);
        quads.push_back(quad);
    };
    const Letter* last = nullptr;
    for (const Letter* letter : seen) {
        const bool isNewLine = last && std::abs(last->pen.y - letter->pen.y) > layout.size * 0.5f;
        if (isNewLine) piece(std::exchange(last, nullptr), nullptr);
        piece(last, letter);
        last = letter;
    }
    piece(last, nullptr);
}

bool Painter::hasSticker(const std::string& name) const { return gpu->stickers.has(name); }
void Painter::addSticker(const std::string& name, StickerPicture picture) {
    gpu->stickers.add(name, std::move(picture));
    forgetDrawings();
}
