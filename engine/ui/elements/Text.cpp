#include "engine/ui/elements/Text.h"

#include "engine/ui/Theme.h"

DESCRIBE(Text) {
    FIELDS(_text, _style, _size, _align, _wrap, _hugging, _counting)
    OPERATIONS(text)
}

void Text::setText(std::string_view text) {
    if (text == _text) return;
    _text = text;
    changed = true;
}
void Text::setStyle(const std::string& style) {
    _style.name = style;
    changed = true;
}

void Text::setCounting(bool counting) {
    if (_counting != counting) changed = true;
    _counting = counting;
}

Color Text::ownColor() const {
    const TextLook* look = Theme::text(_style.name);
    return look ? look->color : Color();
}

TextStyle Text::style(const Candy* candy) const {
    static const TextLook plain;
    const TextLook* found = Theme::text(_style.name);
    const TextLook& look = found ? *found : plain;
    TextStyle style{look.face, _size.value_or(look.size), color()};
    style.spacing = look.spacing;
    style.lineHeight = look.lineHeight;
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

vec2 Text::preferredSize() const { return measureText(_text, style(nullptr)); }

void Text::draw(Painter& painter, const Spot& spot) {
    if (_text.empty()) return;
    TextStyle now = style(spot.candy);
    if (changed || spot.box != layoutBox || spot.candy != layoutCandy || _color != layoutColor) {
        layout = layoutText(_text, now, spot.box, _align.min, _wrap);
        layoutBox = spot.box;
        layoutCandy = spot.candy;
        layoutColor = _color;
        changed = false;
    }
    painter.text(layout, now);
}
