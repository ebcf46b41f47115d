/*
 * Turns a themed style and a string into laid-out letters and paints them, tinted and moving if
 * asked. The size without limits and the letters' places are each worked out once and kept, and
 * wordsChanged() drops both. draw() lays the letters out again when the box, candy or own colour
 * differs from the last time. Moving texts change a copy of the kept layout, so the resting places
 * stay as they are.
 */
#include "engine/ui/elements/Text.h"

#include "engine/base/Clock.h"
#include "engine/ui/Palette.h"
#include "engine/ui/Theme.h"
#include "engine/ui/paint/Painter.h"

DESCRIBE(Text) {
    FIELDS(_text, _style, _size, _align, _wrap, _hugging, _counting, _hopping, _rainbow)
    OPERATIONS(text)
    d.operation("redraw", &Text::wordsChanged);
}

// The remainder from glm::mod takes the sign of the divisor, so negative degrees wrap round too.
// At 0 degrees the channels come to (2, 0, 0), clamped to red; a strength of 0.75 then gives (1,
// 0.25, 0.25).
Color rainbow(float degrees, float strength) {
    const vec3 near = glm::abs(glm::mod(vec3(degrees / 60) + vec3(0, 4, 2), 6.0f) - 3.0f) - 1.0f;
    const vec3 tone = glm::mix(vec3(1), glm::clamp(near, 0.0f, 1.0f), strength);
    return {tone.x, tone.y, tone.z};
}

// Where they stand, and what that depended on.
struct Text::Letters {
    TextLayout layout;
    Box box;
    const Candy* candy;
    std::optional<Color> color;
};

Text::Text() { _touchable = false; }
Text::~Text() = default;

void Text::setText(std::string_view text) {
    if (text == _text) return;
    _text = text;
    wordsChanged();
}
void Text::setStyle(const std::string& style) {
    if (style == _style.name) return;
    _style.name = style;
    wordsChanged();
}
void Text::wordsChanged() {
    measured.reset();
    letters.reset();
    redraw();
}

Color Text::ownColor() const {
    const TextLook* look = Theme::text(_style.name);
    return look ? look->color : Color();
}

// An unknown style falls back to a plain look. An outline colour without alpha ends it early, with
// neither outline nor drop set.
TextStyle Text::style(const Candy* candy) const {
    static const TextLook plain;
    const TextLook* found = Theme::text(_style.name);
    const TextLook& look = found ? *found : plain;
    TextStyle style{look.face, _size.value_or(look.size), color()};
    style.spacing = look.spacing;
    style.fixedDigits = _counting;
    // Texts on candy wear its outline, and its own colour where white would be lost.
    if (candy && look.outline > 0 && !look.outlineColor) {
        style.outlineColor = candy->outline;
        if (!_color) style.color = candy->text;
    } else {
        style.outlineColor = look.outlineColor.value_or(style.outlineColor);
    }
    if (style.outlineColor.a <= 0) return style;
    style.outline = look.outline * style.size;
    if (look.drop > 0) style.drop = std::max(2.0f, look.drop * style.size);
    return style;
}

// Measured without a candy, so the kept size doesn't depend on what the text lies on.
vec2 Text::preferredSize() const {
    if (!measured) measured = measureText(_text, style(nullptr));
    return *measured;
}

void Text::draw(Painter& painter, const Spot& spot) {
    if (_text.empty()) return;
    TextStyle now = style(spot.candy);
    if (!letters || spot.box != letters->box || spot.candy != letters->candy || _color != letters->color)
        letters = std::make_unique<Letters>(layoutText(_text, now, spot.box, _align.min, _wrap), spot.box, spot.candy,
                                            _color);
    if (!_hopping && !_rainbow) return painter.text(letters->layout, now);
    painter.text(playing(), now);
    // Asks for the next drawing, as the letters stand elsewhere by then.
    redraw();
}

TextLayout Text::playing() const {
    constexpr double hops = 0.8, turns = 0.4; // a second
    constexpr float height = 0.16f;           // of the letters' own
    TextLayout moment = letters->layout;
    float letter = 0;
    for (TextLayout::Letter& one : moment.letters) {
        // A hop takes 1.25 seconds and each letter starts 0.07 of that after the one before it.
        // The remainder is taken as a double, before the narrowing, so that long running times
        // stay exact. The negative half of the sine is cut off, so a letter rests for half of the
        // time.
        const float hop = float(std::fmod(gameClock.unscaledTime * hops, 1.0)) - letter * 0.07f;
        const float hue = float(std::fmod(gameClock.unscaledTime * turns, 1.0)) - letter * 0.08f;
        if (_hopping) one.pen.y += std::max(0.0f, std::sin(hop * 2 * pi)) * height * moment.size;
        if (_rainbow) one.color = rainbow(hue * 360, 0.75f).withAlpha(one.color.a);
        letter++;
    }
    return moment;
}
