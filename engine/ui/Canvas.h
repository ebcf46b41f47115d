// A plane of interface elements: over the whole screen, or somewhere in the world. One inside another is an element
// like others, only drawn by itself, at the place of its own order.
#pragma once
#include "engine/ui/Element.h"
#include "engine/ui/paint/Painter.h"

class Canvas : public Component {
    COMPONENT(Canvas, Component)
public:
    // Screens are measured in these units; what a longer or taller one has more goes to its edges.
    static constexpr vec2 reference{1920, 1080};
    static float scaleFor(vec2 screen) { return std::min(screen.x / reference.x, screen.y / reference.y); }

    bool inWorld() const { return _inWorld; }
    bool onTop() const { return _onTop; }
    bool passes() const { return _passes; }
    int order() const { return _order; }

    // One thing to draw, in drawing order; what lies later lies on top.
    struct Item {
        Ref<Graphic> graphic;
        Spot spot;
    };
    const std::vector<Item>& items() const { return list; }

    // In the world, an element that stands before, behind or askew to those above it has a plane of its own.
    struct Plane {
        Ref<SceneObject> object; // in whose units it is measured
        Box reach;               // of all that lies on it
    };
    const std::vector<Plane>& planes() const { return planeList; }

    // Places all elements of all canvases and lists what is seen. Each frame does so before drawing.
    static void layOut(const std::vector<Canvas*>& canvases);
    void draw(Painter& painter, int plane = 0, float alpha = 1) const;

    // Whether the item, as far as it isn't clipped, covers this point of the canvas.
    bool covers(const Item& item, vec2 point) const;

private:
    void onCreate() override { fit(around()); }
    void onEnable() override;
    void onDisable() override;
    void fit(const Ref<Canvas>& outer);
    Ref<Canvas> around() const;
    void layOut(const Spot& above, const std::vector<ClipShape>& clips, const Ref<Canvas>& outer);
    void visit(SceneObject& object, const Spot& above);
    void add(Graphic& graphic, const Spot& spot); // unless it is clipped away

    bool _inWorld = false;
    bool _onTop = false;  // in the world: nothing that stands before it hides it
    bool _passes = false; // for a moment: signs of the world and icons don't make room for each other
    int _order = 0;       // a larger one lies on top

    bool inner = false; // an element of the canvas around it
    std::vector<Item> list;
    std::vector<Plane> planeList;
    std::vector<ClipShape> clipShapes;

    // All that an item's drawing depends on but its place, and the drawing itself, for as long as none of it changes.
    struct Look {
        Handle graphic;
        uint32_t looks = 0;
        vec4 axes{0}; // of its pose
        Box box;
        const Candy* candy = nullptr;
        float alpha = 1;
        int clip = 0; // as the painter counts them
        bool operator==(const Look&) const = default;
    };
    struct Shown {
        Look look;
        Painter::Drawing drawing;
    };
    mutable std::vector<Shown> shown; // in the order of the items
};
