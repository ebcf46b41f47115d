// The place and size of an interface element, told by where it hangs in its parent.
#pragma once
#include <array>

#include "engine/base/Plane.h"
#include "engine/scene/Component.h"

// The part of the parent, 0 to 1, that an element hangs on: a point such as TopLeft, Top or Center, a side that it
// fills (FillTop, FillLeft, ...), all of it (Fill), or four numbers.
struct Anchor {
    vec2 min{0.5f}, max{0.5f};
    bool operator==(const Anchor&) const = default;
};
template<> struct Kind<Anchor> {
    static bool read(Anchor& f, const Value& v, Reading& r);
    static Value write(const Anchor& f);
};

// An element without one covers its parent.
class Rect : public Component {
    COMPONENT(Rect, Component)
public:
    vec2 anchorMin() const { return _anchor.min; }
    vec2 anchorMax() const { return _anchor.max; }
    void setAnchors(vec2 min, vec2 max); // the position and the size beyond the anchors stay as they are
    vec2 pivot() const { return _pivot.value_or(vec2(0.5f)); } // what it turns and grows about, 0 to 1 of its size
    void setPivot(vec2 pivot);

    // Where the pivot is, counted from the anchors; x to the right, y up.
    vec2 anchoredPosition() const;
    void setAnchoredPosition(vec2 position);
    void setAnchoredX(float x) { setAnchoredPosition({x, anchoredPosition().y}); }
    void setAnchoredY(float y) { setAnchoredPosition({anchoredPosition().x, y}); }
    // How much larger than its anchors it is; the whole size when they are a point. Grows away from the edge it hangs
    // on, or about its pivot when content gives one.
    vec2 sizeDelta() const { return _size; }
    void setSizeDelta(vec2 size);
    // The own corners, counted from the anchors' corners.
    vec2 offsetMin() const;
    vec2 offsetMax() const;
    void setOffsets(vec2 min, vec2 max);
    void setSize(int axis, float size); // 0 is the width, 1 the height; whatever the anchors are

    vec2 size() const;
    Box box() const; // in own units, from the pivot
    // In the world; on an overlay canvas these are pixels of the screen, from its bottom left corner.
    std::array<vec3, 4> worldCorners() const; // bottom left, top left, top right, bottom right
    bool contains(vec2 screenPoint) const;
    vec2 toLocal(vec2 screenPoint) const;
    vec2 toScreen(vec2 localPoint) const;

    // For canvases: puts the element into its parent's box, and tells its own.
    Box place(const Box& parent);
    // The box of the nearest element above that has one.
    Box parentBox() const;

private:
    friend class Canvas;
    void onCreate() override { place(parentBox()); }
    void onEnable() override { place(parentBox()); }
    vec2 middle() const { return (_anchor.min + _anchor.max) * 0.5f; }
    vec2 towards() const;
    vec2 pointFor(vec2 part, const Box& parent) const;
    vec2 held(const Box& parent) const;
    vec2 sizeIn(const Box& parent) const;
    Box around(vec2 size) const; // the pivot
    void noticeMoves();
    // Round every change of the own size, for those that hang on it.
    void beforeResize() const { noticeMovesBelow(object()); }
    void afterResize();
    static void noticeMovesBelow(SceneObject& object);
    static void placeBelow(SceneObject& object, const Box& own);
    bool stretched() const { return _anchor.min != _anchor.max; }

    Anchor _anchor;
    // From the anchor to the own corner or edge, or to the pivot when one is given: inwards from a corner or an edge,
    // right and down from the middle, the way a drawing is measured.
    vec2 _at{0};
    vec2 _size{100};
    std::optional<vec2> _pivot; // the middle when not given

    vec2 placed{0};            // the position last given to the object; another one came from somebody else
    std::optional<vec2> fixed; // the size of a canvas
};
