// Where the letters of a text stand.
#pragma once
#include <string_view>
#include <vector>

#include "engine/ui/paint/Fonts.h"

struct TextStyle {
    Face face = Face::Text;
    float size = 40;
    Color color = Color::hex(0x35206B);
    float outline = 0; // grows outward; the letter keeps its width
    Color outlineColor = Color::hex(0x35206B);
    float drop = 0;           // the outlined letters once more, this much lower
    float spacing = 0;        // added between letters
    bool fixedDigits = false; // every digit gets an equal cell, so that counting numbers stand still
};

struct TextLayout {
    struct Letter {
        const Glyph* glyph;
        vec2 pen;
        Color color;
    };
    std::vector<Letter> letters;
    Box bounds; // from line to line, without outlines
    int lines = 0;
    float size = 0; // smaller than the style's when the text had to shrink
};

// Where the text stands in its box: 0 left or bottom, 1 right or top.
using Alignment = vec2;

// "<color=#RRGGBB>" up to "</color>" tints its letters. Lines break at "\n" and, with `wrap`, between words. A text
// that doesn't fit its box is made smaller until it does.
TextLayout layoutText(std::string_view text, const TextStyle& style, const Box& box, Alignment alignment = vec2(0.5f),
                      bool wrap = false);
// The size that the text takes when nothing limits it.
vec2 measureText(std::string_view text, const TextStyle& style);
