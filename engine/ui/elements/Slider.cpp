/*
 * Turns a value within a range into the length of a bar and the place of a knob. Changes go
 * through show(), and arrange() calls it again when the fill's parent has another size than `way`.
 */
#include "engine/ui/elements/Slider.h"

#include "engine/ui/Rect.h"

DESCRIBE(Slider) {
    FIELDS(_min, _max, _value, _fill, _knob)
    OPERATIONS(minValue, maxValue, value, part)
}

// An empty or reversed range counts as 0, which also avoids dividing by zero.
float Slider::part() const { return _max > _min ? clamp01((_value - _min) / (_max - _min)) : 0; }

void Slider::setRange(float min, float max) {
    _min = min, _max = max;
    show();
}

void Slider::setValue(float value) {
    // The limits are sorted first, since std::clamp requires the lower one before the higher.
    value = std::clamp(value, std::min(_min, _max), std::max(_min, _max));
    if (value == _value) return;
    _value = value;
    show();
}

void Slider::arrange() {
    if (_fill && _fill->parentBox().size() != way) show();
}

void Slider::show() {
    float done = part();
    if (_fill) {
        way = _fill->parentBox().size();
        _fill->object().setActive(done > 0);
        _fill->setPivot({0, 0.5f});
        _fill->setAnchors({0, 0}, {0, 1});
        _fill->setAnchoredX(0);
        // On a way of 200 by 20, a part of 0.05 would be 10 long and is drawn as 20. At 0 the fill
        // is switched off instead.
        _fill->setSizeDelta({std::max(done * way.x, std::min(way.x, way.y)), _fill->sizeDelta().y});
    }
    if (!_knob) return;
    _knob->setAnchors({done, 0.5f}, {done, 0.5f});
    _knob->setAnchoredX(0);
}
