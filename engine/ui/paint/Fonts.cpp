/*
 * Finds letters in a chain of FreeType fonts and turns their outlines into byte pictures of
 * distances to the edge. A lookup settles once per face and character which font serves it and
 * measures the letter in parts of the text size; field() later loads the same letter again and
 * draws it into the box found then. All calls share one library, opened at first use. A loaded
 * letter lies in its font's only slot, so it has to be read before that font loads another.
 */
#include "engine/ui/paint/Fonts.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/ui/paint/DistanceField.h"

namespace {
// Display, text, then what may help out. The last one draws colour emoji.
const char* const files[] = {
    "/usr/share/fonts/opentype/cherrybomb/CherryBomb-Regular.otf",
    "/usr/share/fonts/opentype/dosis/Dosis-ExtraBold.otf",
    "/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf",
    "/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf",
};
constexpr int fontCount = std::size(files), emojiFont = fontCount - 1;
constexpr float emojiWidth = 1.25f;

struct Library {
    FT_Library library = nullptr;
    FT_Face fonts[fontCount] = {};
    // The face is in the upper 32 bits of the key, the character in the lower. References to the
    // letters stay valid while the map grows, and glyph() hands them out.
    std::unordered_map<uint64_t, Glyph> glyphs;

    Library() {
        FT_Init_FreeType(&library);
        for (int i = 0; i < fontCount; i++) {
            if (FT_New_Face(library, files[i], 0, &fonts[i]) != 0) {
                fonts[i] = nullptr;
                if (i < 2) logError(format("The font {0} is missing", files[i]));
                continue;
            }
            if (i != emojiFont) FT_Set_Pixel_Sizes(fonts[i], 0, Fonts::fieldSize);
        }
    }
    Library(const Library&) = delete;
    ~Library() { FT_Done_FreeType(library); }

    bool has(int font, char32_t code) const { return fonts[font] && FT_Get_Char_Index(fonts[font], code) != 0; }
};

Library& fonts() {
    static Library library;
    return library;
}

constexpr float unit = 1.0f / (64 * Fonts::fieldSize); // FreeType counts in 64ths of a pixel

// Into its font's slot; none when that fails. Small, the dotted zero of the text face would read as an 8.
FT_GlyphSlot load(const Glyph& glyph) {
    const FT_Face font = fonts().fonts[glyph.font];
    const bool isDotted = glyph.font == int(Face::Text) && glyph.code == '0';
    // Without hinting the shape keeps its true proportions, and without bitmaps the slot holds an
    // outline for field().
    if (!font || FT_Load_Char(font, isDotted ? 'O' : glyph.code, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0)
        return nullptr;
    return font->glyph;
}
} // namespace

const Glyph& Fonts::glyph(Face face, char32_t code) {
    Library& all = fonts();
    auto [place, isNew] = all.glyphs.try_emplace(uint64_t(face) << 32 | code);
    Glyph& glyph = place->second;
    if (!isNew) return glyph;

    // For Text this is 1, 0, 2, 3: the other face is tried before the general fallbacks.
    int order[fontCount] = {int(face), 1 - int(face), 2, emojiFont};
    const int* found = std::find_if(order, std::end(order), [&](int font) { return all.has(font, code); });
    // The copy has the code '?', so kerning and field() treat it as one. When '?' itself is
    // missing, a blank entry ends the recursion.
    if (found == std::end(order)) return glyph = code == '?' ? Glyph{code} : Fonts::glyph(face, '?');

    glyph.code = code;
    glyph.font = uint8_t(*found);
    if (*found == emojiFont) {
        glyph.sticker = true;
        glyph.advance = emojiWidth;
        glyph.box = Box::around({emojiWidth / 2, 0.35f}, vec2(emojiWidth * 1.3f));
        return glyph;
    }
    const FT_GlyphSlot letter = load(glyph);
    if (!letter) return glyph;
    const FT_Glyph_Metrics& m = letter->metrics;
    glyph.advance = float(m.horiAdvance) * unit;
    // A space ends here with its advance and an empty box, by which the painter skips it.
    if (m.width <= 0 || m.height <= 0) return glyph;
    // Whole pixels of the field, so that it lies exactly where the outline does.
    vec2 low{float(m.horiBearingX), float(m.horiBearingY - m.height)};
    vec2 high = low + vec2(float(m.width), float(m.height));
    float margin = fieldOuter;
    // A left edge at 100 is 1.56 pixels, goes down to 1 and, less the margin of 12, to -11, which
    // is -11/64 of the text size.
    glyph.box = {(glm::floor(low * unit * float(fieldSize)) - margin) / float(fieldSize),
                 (glm::ceil(high * unit * float(fieldSize)) + margin) / float(fieldSize)};
    return glyph;
}

float Fonts::kerning(const Glyph& left, const Glyph& right) {
    FT_Face font = fonts().fonts[left.font];
    if (left.font != right.font || !font || !FT_HAS_KERNING(font)) return 0;
    FT_Vector move{0, 0};
    FT_Get_Kerning(font, FT_Get_Char_Index(font, left.code), FT_Get_Char_Index(font, right.code), FT_KERNING_UNFITTED,
                   &move);
    return float(move.x) * unit;
}

// Both fonts sit a little low in their own lines; this puts their letters in the middle.
float Fonts::baseLine(Face face) { return face == Face::Display ? 0.35f : 0.365f; }
float Fonts::lineHeight(Face face) { return face == Face::Display ? 1.0f : 1.1f; }
float Fonts::digitCell(Face face) { return face == Face::Display ? 0.66f : 0.57f; }

namespace {
// Turns a letter's curves into short lines, in pixels of its field.
struct Outline {
    vec2 corner; // of the field: left and top
    vec2 pen{0};
    std::vector<OutlineLine> lines;

    // FreeType counts upwards, the field downwards: with the corner at 58, a point at 640 is 10
    // pixels up and lands 48 below the top.
    vec2 place(const FT_Vector* p) const {
        constexpr float scale = 1.0f / 64;
        return {float(p->x) * scale - corner.x, corner.y - float(p->y) * scale};
    }
    void lineTo(vec2 to) {
        if (to != pen) lines.push_back({pen, to});
        pen = to;
    }
    void curveTo(vec2 a, vec2 b, vec2 to) {
        vec2 from = pen;
        // The control lines are together no shorter than the curve; 10 pixels of them give 2 + 6
        // pieces. The last has t = 1 and ends exactly on `to`, so that the loop stays closed.
        int pieces = 2 + int((glm::distance(from, a) + glm::distance(a, b) + glm::distance(b, to)) * 0.6f);
        for (int i = 1; i <= pieces; i++) {
            float t = float(i) / float(pieces), u = 1 - t;
            lineTo(from * (u * u * u) + a * (3 * u * u * t) + b * (3 * u * t * t) + to * (t * t * t));
        }
    }

    static Outline& of(void* user) { return *static_cast<Outline*>(user); }
    // Only sets the pen, as FreeType ends each contour with a line back to its start. The 0 tells
    // it to go on.
    static int move(const FT_Vector* to, void* user) { return of(user).pen = of(user).place(to), 0; }
    static int line(const FT_Vector* to, void* user) { return of(user).lineTo(of(user).place(to)), 0; }
    static int conic(const FT_Vector* control, const FT_Vector* to, void* user) {
        Outline& o = of(user);
        vec2 middle = o.place(control), end = o.place(to);
        // The same curve as a cubic one: for 0, 3, 6 the inner points become 2 and 4.
        o.curveTo(glm::mix(o.pen, middle, 2 / 3.0f), glm::mix(end, middle, 2 / 3.0f), end);
        return 0;
    }
    static int cubic(const FT_Vector* a, const FT_Vector* b, const FT_Vector* to, void* user) {
        Outline& o = of(user);
        o.curveTo(o.place(a), o.place(b), o.place(to));
        return 0;
    }
};
} // namespace

GlyphField Fonts::field(const Glyph& glyph) {
    GlyphField field{ivec2(glm::round(glyph.box.size() * float(fieldSize)))};
    field.pixels.resize(size_t(field.size.x * field.size.y));
    // A blank gives an empty field, a letter that fails to load one of zeros.
    const FT_GlyphSlot letter = field.pixels.empty() ? nullptr : load(glyph);
    if (!letter) return field;

    Outline outline{vec2(glyph.box.min.x, glyph.box.max.y) * float(fieldSize)};
    const FT_Outline_Funcs steps{Outline::move, Outline::line, Outline::conic, Outline::cubic, 0, 0};
    FT_Outline_Decompose(&letter->outline, &steps, &outline);
    std::vector<float> distances = outlineDistances(outline.lines, field.size, fieldOuter);
    for (size_t i = 0; i < distances.size(); i++) {
        // Runs from 12 pixels outside to 4 inside: the edge at 0 gives 12/16 and the byte 191, 4
        // or more inside gives 255.
        float level = (fieldOuter - distances[i]) / (fieldOuter + fieldInner);
        field.pixels[i] = uint8_t(std::lround(clamp01(level) * 255));
    }
    return field;
}
