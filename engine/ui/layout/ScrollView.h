// A list that is larger than its window and is pulled by a finger. A row that fits rests in the middle.
#pragma once
#include <set>

#include "engine/ui/Element.h"
#include "engine/ui/Rect.h"
#include "engine/ui/pointer/PointerEvent.h"

class ScrollView : public Influence, public DragHandler, public PointerEnterHandler, public PointerExitHandler {
    COMPONENT(ScrollView, Influence)
public:
    // Vertically 1 is the top, horizontally 0 is the left; the start when everything fits.
    float position() const;
    void setPosition(float position);
    bool isHorizontal() const { return _horizontal; }
    Ref<Rect> content() const { return _content; }
    Ref<Rect> viewport() const { return _viewport ? _viewport : get<Rect>(); }
    // Moves no further than needed.
    void show(Ref<Rect> child);
    // So that its middle lies this much of its length beyond the window's middle, as far as the content reaches.
    void showAround(Ref<Rect> child, float beyond);
    void glideTo(Ref<Rect> child); // unless it is in the window's middle half; whoever touches the list stops it
    void layOutNow();              // the content, so that the calls above see its present size

private:
    void onPointerEnter(const PointerEvent&) override { hovered = true; }
    void onPointerExit(const PointerEvent&) override { hovered = false; }
    void onGrab(const PointerEvent& event) override;
    void onDrag(const PointerEvent& event) override;
    void onDragEnd(const PointerEvent& event) override;
    void onDisable() override { finger = -1, speed = 0, hovered = false; }
    void arrange() override;

    float overflow() const; // how much longer than the window the content is
    float offset() const;   // how far it was pulled from its start
    float start() const;    // the offset at which it rests when nobody has pulled it
    void setOffset(float offset);
    std::optional<Box> placeOf(const Ref<Rect>& child); // in the window
    void glide(float dt);                               // nobody pulls it
    void showBar();

    Ref<Rect> _content;
    Ref<Rect> _viewport; // the own rectangle when not given
    Ref<Rect> _bar;      // the handle of a scroll bar; its parent is the track
    bool _horizontal = false;

    std::set<int> touching; // fingers
    int finger = -1;        // that pulls it; others wait until it is lifted
    bool hovered = false;
    float speed = 0;  // units a second, after letting go
    float pulled = 0; // in this frame
};
