#include "engine/ui/paint/Painter.h"
#include "engine/ui/paint/PainterShader.h"

// Outlines would show through fading letters and through each other. So a line is cut at the middle of each letter, and
// every piece puts together by itself what the letters at its two ends show in it. All is counted in pixels of the
// letters' fields, from the first pen.
class Painter::FadingLetters {
    using Letter = TextLayout::Letter;

public:
    FadingLetters(Painter& painter, const TextLayout& layout, float grow, float drop, const Color& outline)
        : painter(painter), pixel(layout.size / size), grow(grow / pixel), drop(drop / pixel), outline(outline) {
        for (const Letter& letter : layout.letters)
            if (!letter.glyph->sticker && letter.glyph->box.size().x > 0) note(letter);
    }

    void draw() {
        const Letter* last = nullptr;
        for (const Letter* letter : seen) {
            const bool isNewLine = last && std::abs(last->pen.y - letter->pen.y) > pixel * size * 0.5f;
            if (isNewLine) addPiece(std::exchange(last, nullptr), nullptr);
            addPiece(last, letter);
            last = letter;
        }
        if (last) addPiece(last, nullptr);
    }

private:
    static constexpr float size = Fonts::fieldSize;

    void note(const Letter& letter) {
        if (seen.empty()) start = letter.pen;
        seen.push_back(&letter);
        low = std::min(low, letter.glyph->box.min.y * size - drop);
        high = std::max(high, letter.glyph->box.max.y * size);
        painter.fieldOf(*letter.glyph); // from now on there is room for all of them
    }

    Box boxOf(const Letter& letter) const {
        const vec2 pen = (letter.pen - start) / pixel;
        return {pen + letter.glyph->box.min * size, pen + letter.glyph->box.max * size};
    }

    // At the ends of a line there is one letter only.
    void addPiece(const Letter* left, const Letter* right) {
        constexpr float far = 1e6f; // where nothing is seen
        const Letter& known = left ? *left : *right;
        const float line = (known.pen.y - start.y) / pixel;
        const Box box = boxOf(known);
        Quad quad;
        quad.x = painter.pose.x * pixel;
        quad.y = painter.pose.y * pixel;
        quad.origin = painter.pose.point(start);
        quad.area = {box.min.x, line + low, box.max.x, line + high};
        quad.pie = {grow, drop > 0 ? drop : far};
        quad.form = vec4(far);
        if (left) putEnd(quad, 0, *left);
        if (right) putEnd(quad, 1, *right);
        quad.rim = painter.bytes(outline);
        quad.kind = FadingKind;
        quad.clip = uint16_t(painter.clip);
        painter.quads.push_back(quad);
    }

    void putEnd(Quad& quad, int end, const Letter& letter) const {
        const Box box = boxOf(letter), field = painter.fieldOf(*letter.glyph);
        const vec2 whole(Fonts::atlasSize), corner = field.min * whole, extent = field.size() * whole;
        quad.area[2 * end] = box.center().x;
        quad.form[2 * end] = box.min.x;
        quad.form[2 * end + 1] = box.min.y;
        quad.details[2 * end] = corner.x + corner.y * whole.x;
        quad.details[2 * end + 1] = extent.x + extent.y * whole.x;
        (end ? quad.bottom : quad.top) = painter.bytes(letter.color);
    }

    Painter& painter;
    const float pixel, grow, drop;
    const Color outline;
    std::vector<const Letter*> seen;
    vec2 start{0};
    float low = 0, high = 0; // of all letters, from their pens
};

void Painter::fadingLetters(const TextLayout& layout, float grow, float drop, const Color& outline) {
    FadingLetters(*this, layout, grow, drop, outline).draw();
}
