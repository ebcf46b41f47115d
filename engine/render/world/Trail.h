// A ribbon of light behind its object.
#pragma once
#include "engine/render/world/WithEffects.h"

class Trail : public WithEffects<Component> {
    COMPONENT(Trail, Component)
public:
    // What is there fades out; nothing new is added while off.
    void setOn(bool on) { _on = on; }
    bool isOn() const { return _on; }
    void clear() { points.clear(); }
    void setWidthMultiplier(float factor) { widthMultiplier = factor; }

private:
    void onEnable() override;
    void onAfterFrame() override;
    void drawEffects(const View& view) override;

    struct Point {
        vec3 place;
        float age;
    };
    std::vector<Point> points; // the oldest first
    float widthMultiplier = 1;
    bool _on = true;
    float _seconds = 0.5f; // until a point is gone
    float _longest = 1000; // metres, however fast the object is
    float _width = 0.3f;   // metres at the object; it thins out to the end
    Color _color, _endColor{1, 1, 1, 0};
    bool _adds = true; // only brings light; otherwise it covers what is behind
};
