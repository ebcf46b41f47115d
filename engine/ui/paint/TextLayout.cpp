#include "engine/ui/paint/TextLayout.h"

#include "engine/base/Text.h"

namespace {
// Takes a colour tag off the front of the text.
bool takeTag(std::string_view& text, const Color& plain, Color& color) {
    constexpr std::string_view opening = "<color=", closing = "</color>";
    if (text.starts_with(closing)) {
        color = plain;
        text.remove_prefix(closing.size());
        return true;
    }
    size_t end = text.find('>');
    if (!text.starts_with(opening) || end == text.npos) return false;
    Color named;
    if (!Color::parse(text.substr(opening.size(), end - opening.size()), named)) return false;
    color = named.withAlpha(named.a * plain.a);
    text.remove_prefix(end + 1);
    return true;
}

bool isDigit(char32_t code) { return code >= '0' && code <= '9'; }

struct Line {
    size_t first, end;
    float width;
};

// Lays the letters out at `size`, all lines starting at 0; the caller moves them into place.
std::vector<Line> breakLines(std::string_view text, const TextStyle& style, float size, float limit,
                             std::vector<TextLayout::Letter>& letters) {
    float spacing = style.size > 0 ? style.spacing * size / style.size : 0;
    std::vector<Line> lines;
    letters.clear();
    Color color = style.color;
    float pen = 0;
    size_t start = 0, wordStart = 0; // of the line, and of its last word
    float beforeWord = 0;            // width up to the last blank
    const Glyph* previous = nullptr;
    float cell = Fonts::digitCell(style.face);
    auto endLine = [&](size_t end, float width) {
        lines.push_back({start, end, std::max(0.0f, width)});
        start = end;
    };
    while (!text.empty()) {
        if (takeTag(text, style.color, color)) continue;
        char32_t code = takeCodePoint(text);
        if (code == 0xFE0F || code == 0x200D) continue; // they only join or style what stands before
        if (code == '\n') {
            endLine(letters.size(), pen - spacing);
            pen = 0, previous = nullptr, wordStart = start;
            continue;
        }
        // Behind a number the round B of billions would be taken for an 8.
        const bool isUnit = code == 'B' && previous && isDigit(previous->code);
        const Glyph& glyph = Fonts::glyph(isUnit ? Face::Text : style.face, code);
        bool digit = style.fixedDigits && isDigit(code);
        if (previous && !style.fixedDigits) pen += Fonts::kerning(*previous, glyph) * size;
        float advance = digit ? cell : glyph.advance;
        letters.push_back({&glyph, {pen + (advance - glyph.advance) * 0.5f * size, 0}, color});
        if (code == ' ') beforeWord = pen, wordStart = letters.size();
        pen += advance * size + spacing;
        previous = &glyph;
        if (code != ' ' && pen - spacing > limit && wordStart > start) {
            float shift = letters[wordStart].pen.x;
            endLine(wordStart, beforeWord - spacing);
            for (size_t i = wordStart; i < letters.size(); i++) letters[i].pen.x -= shift;
            pen -= shift;
        }
    }
    endLine(letters.size(), pen - spacing);
    return lines;
}
} // namespace

TextLayout layoutText(std::string_view text, const TextStyle& style, const Box& box, Alignment alignment, bool wrap) {
    TextLayout layout;
    vec2 room = glm::max(box.size(), vec2(0));
    float size = style.size, lineStep = 0;
    std::vector<Line> lines;
    // How often the letters at this size go into the room: below 1 they don't fit.
    auto fit = [&](float wanted) {
        size = wanted;
        lines = breakLines(text, style, size, wrap ? room.x : INFINITY, layout.letters);
        lineStep = Fonts::lineHeight(style.face) * size;
        // The letters themselves reach less far than their lines: one line may be taller than its box.
        vec2 needed{0.01f, lineStep * float(lines.size() - 1) + size * 0.75f};
        for (const Line& line : lines) needed.x = std::max(needed.x, line.width);
        return std::min(room.x / needed.x, room.y / std::max(needed.y, 0.01f)) * 1.001f;
    };
    float share = fit(size);
    if (share < 1 && !wrap)
        fit(size * share);
    else if (share < 1) {
        // Smaller lines break elsewhere, so the largest size that fits is sought.
        float fits = 0, tooLarge = size;
        for (int i = 0; i < 10; i++) {
            float middle = (fits + tooLarge) / 2;
            (fit(middle) < 1 ? tooLarge : fits) = middle;
        }
        fit(fits);
    }
    float height = lineStep * float(lines.size());
    float middle = box.min.y + (room.y - height) * alignment.y + height - lineStep * 0.5f;
    layout.bounds.min = {INFINITY, middle + lineStep * 0.5f - height};
    layout.bounds.max = {-INFINITY, middle + lineStep * 0.5f};
    for (const Line& line : lines) {
        vec2 start{box.min.x + (room.x - line.width) * alignment.x, middle - Fonts::baseLine(style.face) * size};
        for (size_t i = line.first; i < line.end; i++) layout.letters[i].pen += start;
        layout.bounds.min.x = std::min(layout.bounds.min.x, start.x);
        layout.bounds.max.x = std::max(layout.bounds.max.x, start.x + line.width);
        middle -= lineStep;
    }
    layout.lines = int(lines.size());
    layout.size = size;
    return layout;
}

vec2 measureText(std::string_view text, const TextStyle& style) {
    constexpr float plenty = 1e6f;
    return layoutText(text, style, {vec2(0), vec2(plenty)}, vec2(0)).bounds.size();
}
