/*
 * Collects what is drawn as a list of quads and sends them to the graphics card together, one
 * instance each. Between begin() and end() the drawing calls append in painting order under the
 * present pose, clip and tint; flush() uploads the clips and quads, draws them and empties the
 * list. Quads point into the atlases of letters and stickers, so before an atlas is emptied the
 * waiting ones are flushed, and then forgetDrawings() makes kept drawings invalid. A kept drawing
 * is a copy of such quads, which repeat() appends again elsewhere.
 */
#include "engine/ui/paint/Painter.h"

#include "engine/render/gpu/Buffer.h"
#include "engine/render/gpu/Draw.h"
#include "engine/render/gpu/Texture.h"
#include "engine/ui/paint/PainterShader.h"
#include "engine/ui/paint/Stickers.h"

namespace {
constexpr int clipRow = 32 * 4; // texels: 32 clips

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
    Shader shader = makePainterShader(), fadingShader = makeFadingPainterShader();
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
        // Clips that the texture already begins with need no upload; a list with only number 0
        // fits any earlier one.
        if (wanted.size() <= placedClips.size() &&
            std::ranges::equal(wanted, std::span(placedClips).first(wanted.size())))
            return;
        const int rows = int(wanted.size() + clipRow - 1) / clipRow;
        if (rows > clips.size().y) clips = Texture({clipRow, rows * 2}, Texture::Rgba32F, 0);
        placedClips = wanted;
        // Whole rows are uploaded, so the list is filled up to them: 132 texels make 2 rows, which
        // is 256 texels.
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
            // The extra pixel keeps neighbours apart. Without room nothing is recorded, and
            // fieldOf() asks again after emptying the atlas.
            if (!letterRoom.place(field.size + 1, corner)) return false;
            letters.update(corner, field.size, field.pixels.data());
            vec2 whole(Fonts::atlasSize);
            found = placedLetters.emplace(&glyph, Box{vec2(corner) / whole, vec2(corner + field.size) / whole}).first;
        }
        place = found->second;
        return true;
    }
    // Only the records go, and new letters overwrite the old pixels; quads that still wait would
    // show wrong ones, so they are flushed first.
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
    // Its axes are zero, so every point goes to the origin of a box with half size 1, and
    // unclipped quads need no special case.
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
    // 0 is no atlas number, so repeat() refuses a drawing of which a part was already flushed.
    drawing.atlases = begun.isWhole ? atlases : 0;
    if (!begun.isWhole) return;
    drawing.quads.assign(quads.begin() + ptrdiff_t(begun.quads), quads.end());
    drawing.origin = begun.origin;
    drawing.unitPixels = unitPixels;
    drawing.texels = gpu->stickers.texels() - begun.texels;
}

bool Painter::repeat(const Drawing& drawing, vec2 origin) {
    // Stickers are chosen for their size in pixels, so a drawing that used some only holds at the
    // same scale.
    if (drawing.atlases != atlases || (drawing.texels > 0 && drawing.unitPixels != unitPixels)) return false;
    const size_t before = quads.size();
    quads.insert(quads.end(), drawing.quads.begin(), drawing.quads.end());
    // Areas are relative to the origin, so moving that is enough. Axes, colours and clip numbers
    // stay as kept and must still be right for this picture.
    if (const vec2 moved = origin - drawing.origin; moved != vec2(0))
        for (size_t i = before; i < quads.size(); i++) quads[i].origin += moved;
    gpu->stickers.repeat(drawing.texels);
    return true;
}

void Painter::forgetDrawings() {
    // Shared by all painters, so that a drawing kept by one does not fit another; the first number
    // is 1.
    static int last = 0;
    atlases = ++last;
}

void Painter::flush() {
    // From here on the list no longer holds everything since beginDrawing(), and keep() must not
    // copy it.
    begun.isWhole = false;
    if (quads.empty()) return;
    gpu->showClips(clips);
    // One fading quad puts the whole batch through that shader, so it has to draw the other kinds
    // too.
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
    // begin() left four texels for number 0, so the first one made here is 1. It is only returned,
    // not yet put to use.
    int number = int(clips.size() / 4);
    // Takes a point of the picture to one measured from the box's middle along its own axes, to be
    // compared with half its size.
    Affine toBox = Affine{pose.x, pose.y, pose.point(box.center())}.inverse();
    clips.push_back({toBox.x, toBox.y});
    clips.push_back({toBox.origin, box.size() * 0.5f});
    clips.push_back(glm::min(corners, vec4(std::min(box.size().x, box.size().y) * 0.5f)));
    // Pixels per unit of the box: a pose that doubles both lengths has the area 4, and the root of
    // that is the scale.
    clips.push_back({std::sqrt(std::abs(pose.area())) * unitPixels, 0, 0, 0});
    return number;
}

// The area is given in units of the pose; `center` is what pies are cut round.
Painter::Quad& Painter::add(int kind, vec2 center, Box area, Box atlas) {
    if (window) {
        Box whole = area;
        // An area wholly outside shrinks to nothing instead of turning over: 0 to 10 in a window
        // from 20 to 30 becomes 10 to 10.
        area = {glm::clamp(window->min, area.min, area.max), glm::clamp(window->max, area.min, area.max)};
        // Cutting 2 of 10 units from the top moves the upper edge of the atlas part down by a
        // fifth.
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
    // Red is the lowest byte, alpha the highest; 0.5 gives 127.5 + 0.5 = 128.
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
        // Never 0: the least, 0.004, gives 1.02 and so 1.
        quad.gradientEnd = uint16_t(std::clamp(style.gradientEnd, 0.004f, 1.0f) * 255);
    };
    Box whole = box.grown(style.blur + 1);
    // Nothing is seen of a shadow below its owner: a large one is drawn in four strips round that hole.
    float corner = std::max(std::max(rounded.x, rounded.y), std::max(rounded.z, rounded.w)) + 2;
    Box hole = box.moved({0, style.drop}).grown(-corner);
    hole = {glm::max(hole.min, whole.min), glm::min(hole.max, whole.max)};
    // With a small drop, a box of 300 by 100 with corners of 10 leaves a hole of 276 by 76 and is
    // cut in strips; at 80 high only 56 remain, and one quad does. A hole that has turned over
    // ends here too.
    if (style.blur <= 0 || glm::any(glm::lessThan(hole.size(), vec2(64)))) return put(whole);
    put({{whole.min.x, hole.max.y}, whole.max});
    put({whole.min, {whole.max.x, hole.min.y}});
    // The side strips reach only as high as the hole, as a see-through shadow would be darker
    // where two overlap.
    put({{whole.min.x, hole.min.y}, {hole.min.x, hole.max.y}});
    put({{hole.max.x, hole.min.y}, {whole.max.x, hole.max.y}});
}

void Painter::sticker(const Box& square, std::string_view name, const Color& tint) {
    float pixels = square.size().y * std::sqrt(std::abs(pose.area())) * unitPixels;
    Sticker sticker;
    Stickers::Found found = gpu->stickers.find(name, pixels, sticker);
    if (found == Stickers::Found::NoRoom) {
        // Waiting quads must be drawn before their pictures leave the atlas.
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
    // A batch has one picture texture, so what came before is drawn with its own first, and this
    // quad alone with the given one.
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
    // At a text size of 32 a field pixel is half a unit, so an outline of 2 units grows by 4 of
    // them.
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
    // A layout smaller than its style shrinks these too: 30 instead of 40 makes a drop of 4 into
    // 3.
    const float shrunk = style.size > 0 ? layout.size / style.size : 1, drop = style.drop * shrunk;
    // At most 11/64 of the size: the field reaches 12 pixels out, and this stays one short of its
    // end.
    const float outline = std::min(style.outline * shrunk, layout.size * (Fonts::fieldOuter - 1) / Fonts::fieldSize);
    const bool isSingle = outline <= 0 && drop <= 0;
    // A single layer can fade as it is; only stacked ones need the other way. When nothing is to
    // be seen, the emoji are left out as well.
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

bool Painter::hasSticker(const std::string& name) const { return gpu->stickers.has(name); }
void Painter::addSticker(const std::string& name, StickerPicture picture) {
    gpu->stickers.add(name, std::move(picture));
    // A kept drawing may show an earlier picture of this name, or none.
    forgetDrawings();
}
