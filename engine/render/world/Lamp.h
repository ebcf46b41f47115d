// A lamp that lights figures and ground round it, in the evening more than by day. Neighbours mix their colours.
#pragma once
#include "engine/render/world/WithEffects.h"

class Lamp : public WithEffects<Component> {
    COMPONENT(Lamp, Component)
public:
    void setLight(float light) { _light = light; }
    void setColor(Color color) { _color = color; }

private:
    void drawEffects(const View& view) override;

    Color _color = Color::hex(0xFFC36B);
    float _reach = 5;    // metres; grows with the object
    float _light = 1.5f; // much more bleaches faces
};
