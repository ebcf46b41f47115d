// Shows a value as the length of a bar.
#pragma once
#include "engine/ui/Element.h"

class Rect;

class Slider : public Influence {
    COMPONENT(Slider, Influence)
public:
    float minValue() const { return _min; }
    float maxValue() const { return _max; }
    void setRange(float min, float max);
    float value() const { return _value; }
    void setValue(float value);
    float part() const; // 0 to 1

private:
    void onCreate() override { show(); }
    void onEnable() override { show(); }
    void arrange() override;
    void show();

    float _min = 0, _max = 1, _value = 0;
    Ref<Rect> _fill; // its parent is the whole way; it never gets shorter than it is high
    Ref<Rect> _knob; // rides on the fill's end
    vec2 way{0};     // as large as it was when last shown
};
