// The two faces of the interface and their letters, kept as distance fields, so that any size and outline stays sharp.
#pragma once
#include <cstdint>
#include <vector>

#include "engine/base/Plane.h"

enum class Face { Display, Text };

// One letter; lengths are parts of the text size, from the pen on the base line.
struct Glyph {
    char32_t code = 0;
    uint8_t font = 0;     // which font of the fallback chain has it
    bool sticker = false; // a colour emoji: drawn as a picture
    float advance = 0;
    Box box; // what its picture covers, with room for outlines; empty for blanks
};

// A letter's distances to its edge: one byte a pixel, rows from the top.
struct GlyphField {
    ivec2 size{0};
    std::vector<uint8_t> pixels;
};

namespace Fonts {
constexpr int fieldSize = 64;    // pixels of the text size in the fields
constexpr float fieldInner = 4;  // pixels inside the edge that a field tells apart
constexpr float fieldOuter = 12; // pixels outside: the widest outline is this / fieldSize of the text size
constexpr ivec2 atlasSize{2048, 1024};

// Never fails: a letter that the face lacks comes from the next font that has it, at worst as a question mark.
const Glyph& glyph(Face face, char32_t code);
float kerning(const Glyph& left, const Glyph& right);
// How far the base line lies below the middle of a line.
float baseLine(Face face);
float lineHeight(Face face);
// Width of the cell that every digit gets in texts that count.
float digitCell(Face face);

GlyphField field(const Glyph& glyph);
} // namespace Fonts
