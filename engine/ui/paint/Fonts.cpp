#include "engine/ui/paint/Fonts.h"

#include <ft2build.h>
#include FT_FREETYPE_H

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
constexpr int fineness = 2; // fields are measured on a picture this much larger
constexpr float emojiWidth = 1.25f;

struct Library {
    FT_Library library = nullptr;
    FT_Face fonts[fontCount] = {};
    std::unordered_map<uint64_t, Glyph> glyphs;

    Library() {
        FT_Init_FreeType(&library);
        for (int i = 0; i < fontCount; i++) {
            if (FT_New_Face(library, files[i], 0, &fonts[i]) != 0) {
                fonts[i] = nullptr;
                if (i < 2) logError(format("The font {0} is missing", files[i]));
                continue;
            }
            if (i != emojiFont) FT_Set_Pixel_Sizes(fonts[i], 0, Fonts::fieldSize * fineness);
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

constexpr float unit = 1.0f / (64 * Fonts::fieldSize * fineness); // FreeType counts in 64ths of a pixel
} // namespace

const Glyph& Fonts::glyph(Face face, char32_t code) {
    Library& all = fonts();
    auto [place, isNew] = all.glyphs.try_emplace(uint64_t(face) << 32 | code);
    Glyph& glyph = place->second;
    if (!isNew) return glyph;

    int order[fontCount] = {int(face), 1 - int(face), 2, emojiFont};
    const int* found = std::find_if(order, std::end(order), [&](int font) { return all.has(font, code); });
    if (found == std::end(order)) return glyph = code == '?' ? Glyph{code} : Fonts::glyph(face, '?');

    glyph.code = code;
    glyph.font = uint8_t(*found);
    if (*found == emojiFont) {
        glyph.sticker = true;
        glyph.advance = emojiWidth;
        glyph.box = Box::around({emojiWidth / 2, 0.35f}, vec2(emojiWidth * 1.3f));
        return glyph;
    }
    FT_Face font = all.fonts[glyph.font];
    if (FT_Load_Char(font, code, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return glyph;
    const FT_Glyph_Metrics& m = font->glyph->metrics;
    glyph.advance = float(m.horiAdvance) * unit;
    if (m.width <= 0 || m.height <= 0) return glyph;
    // Whole pixels of the field, so that it lies exactly where the outline does.
    vec2 low{float(m.horiBearingX), float(m.horiBearingY - m.height)};
    vec2 high = low + vec2(float(m.width), float(m.height));
    float margin = fieldOuter;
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

GlyphField Fonts::field(const Glyph& glyph) {
    GlyphField field{ivec2(glm::round(glyph.box.size() * float(fieldSize)))};
    field.pixels.resize(size_t(field.size.x * field.size.y));
    FT_Face font = fonts().fonts[glyph.font];
    if (field.pixels.empty() || !font || FT_Load_Char(font, glyph.code, FT_LOAD_NO_HINTING | FT_LOAD_RENDER) != 0)
        return field;

    const FT_Bitmap& bitmap = font->glyph->bitmap;
    ivec2 fine = field.size * fineness;
    ivec2 corner{font->glyph->bitmap_left - int(std::lround(glyph.box.min.x * fieldSize * fineness)),
                 int(std::lround(glyph.box.max.y * fieldSize * fineness)) - font->glyph->bitmap_top};
    std::vector<float> coverage(size_t(fine.x * fine.y));
    for (int y = 0; y < int(bitmap.rows); y++)
        for (int x = 0; x < int(bitmap.width); x++)
            if (ivec2 to = corner + ivec2(x, y); to.x >= 0 && to.y >= 0 && to.x < fine.x && to.y < fine.y)
                coverage[size_t(to.y * fine.x + to.x)] = float(bitmap.buffer[y * bitmap.pitch + x]) / 255;

    std::vector<float> distances = edgeDistances(coverage, fine);
    for (int y = 0; y < field.size.y; y++)
        for (int x = 0; x < field.size.x; x++) {
            float sum = 0;
            for (int i = 0; i < fineness * fineness; i++)
                sum += distances[size_t((y * fineness + i / fineness) * fine.x + x * fineness + i % fineness)];
            float distance = sum / float(fineness * fineness * fineness);
            float level = (fieldOuter - distance) / (fieldOuter + fieldInner);
            field.pixels[size_t(y * field.size.x + x)] = uint8_t(std::lround(clamp01(level) * 255));
        }
    return field;
}
