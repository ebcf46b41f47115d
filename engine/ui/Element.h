// What takes part in a canvas: groups and layouts that hold for all below them, and whatever is drawn.
#pragma once
#include "engine/base/Plane.h"
#include "engine/scene/Component.h"

class Painter;
struct Candy;

// Where an element stands in this frame, and what it inherits from those above.
struct Spot {
    Affine pose; // from own units to the canvas
    Box box;
    float alpha = 1;
    int clip = 0;  // number of the clipping shape in its canvas
    int plane = 0; // and of the plane
    bool interactable = true;
    bool blocksTouches = true;
    const Candy* candy = nullptr; // of the nearest shape below it
};

// A shape outside of which nothing below is drawn or touched.
struct ClipShape {
    Affine pose;
    Box box;
    vec4 corners{0};
    Box bounds; // on the canvas
};

// Changes what holds for its object and everything below.
class Influence : public Component {
    COMPONENT(Influence, Component)
public:
    // Before the own place is known: here sizes and places may change.
    virtual void arrange() {}
    virtual void apply(Spot& spot, std::vector<ClipShape>& clips) {}
};

ENUM(Fill, Whole, Across, Up, Pie) // how a part of a shape or picture is cut off
// From now on only that part of what is drawn there is seen, until all is again. A pie begins so many turns from the
// top.
void showPart(Painter& painter, Fill fill, float part, const Box& box, float overhang = 0, float turn = 0);

// Something that can be seen or touched.
class Graphic : public Component {
    COMPONENT(Graphic, Component)
public:
    Color color() const { return _color.value_or(ownColor()); }
    void setColor(const Color& color) { change(_color, color); }
    float alpha() const { return color().a; }
    void setAlpha(float alpha) { setColor(color().withAlpha(alpha)); }
    // Whether it stops touches from reaching what lies behind it.
    bool touchable() const { return _touchable; }
    void setTouchable(bool touchable) { _touchable = touchable; }

    // What it draws is kept while neither its looks nor its spot change.
    virtual void draw(Painter& painter, const Spot& spot) = 0;
    // How far it reaches beyond its box, for shadows and outlines.
    virtual float overhang() const { return 0; }
    // Tells those that lie on it what holds for them.
    virtual void carry(Spot& spot) const {}
    // Multiplies all its colours; buttons show their state with it.
    void setTint(const Color& color) { change(tint, color); }
    uint32_t looks() const { return looksNumber; } // another number whenever they may have changed

protected:
    // Sets a field that its looks depend on.
    template<class T> void change(T& field, const std::type_identity_t<T>& value) {
        if (field == value) return;
        field = value;
        redraw();
    }
    void redraw() { looksNumber++; }              // called by draw(), it is asked again for the next picture
    virtual Color ownColor() const { return {}; } // where nobody chose one
    std::optional<Color> _color;
    bool _touchable = true;

private:
    friend class Canvas;
    Color tint;
    uint32_t looksNumber = 0;
};
