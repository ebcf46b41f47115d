/*
 * Draws a rounded body whose colours come from three sources: those given, then the candy, then
 * the element's plain colour. carry() hands the candy on in the spot, where a shape with the candy
 * "same" picks it up, and lowers what lies on a pressed face. The candy that was looked up is kept
 * in `known` until the name or the disabled state changes.
 */
#include "engine/ui/elements/Shape.h"

#include "engine/ui/Palette.h"
#include "engine/ui/paint/Slab.h"

DESCRIBE(Shape) {
    FIELDS(_candy, _disabledCandy, _deep, _top, _bottom, _gradientEnd, _corners, _rim, _rimColor, _lip, _gloss, _shadow,
           _shadowColor, _step, _stepColor, _glow, _fill, _amount, _turn, _pressed)
    OPERATIONS(candyName, fillAmount)
}

void Shape::setCandy(const std::string& name) {
    change(_candy.name, name);
    known.reset();
}

void Shape::setDisabled(bool disabled) {
    // Compared before change() overwrites it. Button calls this at each apply(), so the lookup is
    // dropped only on a real change.
    if (this->disabled != disabled) known.reset();
    change(this->disabled, disabled);
}

const Candy* Shape::candy() const {
    if (known) return *known;
    const std::string& name = disabled && !_disabledCandy.name.empty() ? _disabledCandy.name : _candy.name;
    // A null is remembered too, so a name without a candy isn't looked up at every draw.
    known = name.empty() || name == "same" ? nullptr : Palette::candy(name);
    return *known;
}

void Shape::carry(Spot& spot) const {
    if (const Candy* own = candy()) spot.candy = own;
    // A lip of 8 lowers them by up to 5; one of 3 or less doesn't move them.
    spot.pose.origin -= spot.pose.y * (_pressed * std::max(0.0f, _lip - 3)); // they sink in with the face
}

// How far the shadows reach: 4 low and 10 blurred make 14, which hides a step of 6.
float Shape::overhang() const { return std::max(_shadow.x + _shadow.y, _step); }

void Shape::draw(Painter& painter, const Spot& spot) {
    Color plain = color();
    painter.setAlpha(spot.alpha * plain.a);
    // The painter has the alpha now; left in the colour it would count twice.
    plain.a = 1;
    const Candy* candy = _candy.name == "same" ? spot.candy : this->candy();
    // The two ends are light and base, or base and lip when `_deep`.
    Color top = _top.value_or(!candy ? plain : _deep ? candy->base : candy->light);
    Color bottom = _bottom.value_or(!candy ? top : _deep ? candy->lip : candy->base);
    showPart(painter, _fill, _amount, spot.box, overhang(), _turn);
    if (_glow) {
        ShapeStyle style = ShapeStyle::flat(top);
        style.glow = true;
        painter.shape(spot.box, style);
    } else {
        Slab slab{top, bottom, _gradientEnd, _corners, _rim, _rimColor, _lip};
        slab.lipColor = candy ? candy->lip : bottom;
        slab.gloss = _gloss.x;
        slab.glossEnd = _gloss.y;
        slab.soft = {_shadowColor, _shadow.x, _shadow.y};
        // Without offset and blur there is no shadow, whatever its colour says; the same goes for
        // a step of 0 below.
        if (_shadow == vec2(0)) slab.soft.color.a = 0;
        slab.hard = {_stepColor.value_or(slab.lipColor), _step, 0};
        if (_step <= 0) slab.hard.color.a = 0;
        drawSlab(painter, spot.box, slab, _pressed);
    }
    if (_fill != Fill::Whole) painter.showAll();
}
