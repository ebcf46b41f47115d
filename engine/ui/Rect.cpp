/*
 * Turns anchors, pivot and offsets into an object's local position and a box round its pivot.
 * `place` puts the object at `held` plus `_at`; `noticeMoves` goes the other way and takes a move
 * made by other code into `_at`. The setters therefore keep one order: notice moves while the old
 * sizes hold, change the fields, then place the element and those below it. An element whose
 * anchors span a part of its parent has its size worked out from the parent's each time.
 */
#include "engine/ui/Rect.h"

DESCRIBE(Rect) {
    FIELDS(_anchor, _at, _size, _pivot)
    OPERATIONS(size, anchoredPosition)
    d.order(-100); // before whoever asks for a place
}

namespace {
struct NamedAnchor {
    const char* name;
    Anchor anchor;
};
// Min and max with y upwards, so the top is 1. An axis on which the two differ is spanned.
const NamedAnchor anchors[] = {
    {"TopLeft", {{0, 1}, {0, 1}}},    {"Top", {{.5f, 1}, {.5f, 1}}},        {"TopRight", {{1, 1}, {1, 1}}},
    {"Left", {{0, .5f}, {0, .5f}}},   {"Center", {{.5f, .5f}, {.5f, .5f}}}, {"Right", {{1, .5f}, {1, .5f}}},
    {"BottomLeft", {{0, 0}, {0, 0}}}, {"Bottom", {{.5f, 0}, {.5f, 0}}},     {"BottomRight", {{1, 0}, {1, 0}}},
    {"FillTop", {{0, 1}, {1, 1}}},    {"FillBottom", {{0, 0}, {1, 0}}},     {"FillLeft", {{0, 0}, {0, 1}}},
    {"FillRight", {{1, 0}, {1, 1}}},  {"FillAcross", {{0, .5f}, {1, .5f}}}, {"FillUpright", {{.5f, 0}, {.5f, 1}}},
    {"Fill", {{0, 0}, {1, 1}}},
};
} // namespace

bool Kind<Anchor>::read(Anchor& f, const Value& v, Reading& r) {
    if (v.isList()) {
        vec4 numbers;
        if (!readNumbers(v, r, &numbers.x, 4)) return false;
        f = {{numbers.x, numbers.y}, {numbers.z, numbers.w}};
        return true;
    }
    std::string names;
    for (const NamedAnchor& one : anchors) {
        if (v.asText() == one.name) return f = one.anchor, true;
        names += (names.empty() ? "" : ", ") + std::string(one.name);
    }
    r.complain(v, "'" + v.asText() + "' is no anchor; there are " + names + ", or four numbers");
    return false;
}
Value Kind<Anchor>::write(const Anchor& f) {
    for (const NamedAnchor& one : anchors)
        if (f == one.anchor) return one.name;
    vec4 numbers{f.min, f.max};
    return writeNumbers(&numbers.x, 4);
}

// Content measures inwards; this is which way that is on each axis.
vec2 Rect::towards() const { return {middle().x > 0.5f ? -1 : 1, middle().y < 0.5f ? 1 : -1}; }

// Where a part of the own size, 0 to 1, would lie if the element just filled its anchors.
vec2 Rect::pointFor(vec2 part, const Box& parent) const {
    // In a parent from (0, 0) to (200, 100), FillTop and the part (0.5, 0.5) give (100, 100).
    // Point anchors give the same place for every part.
    return parent.min + parent.size() * (_anchor.min + (_anchor.max - _anchor.min) * part);
}

// The pivot's place when `_at` is zero.
vec2 Rect::held(const Box& parent) const {
    if (_pivot) return pointFor(*_pivot, parent);
    // Without a pivot the matching edge or corner is held: a TopLeft element of 100 by 100 has its
    // centre at (50, -50) from the parent's corner, so the two corners meet.
    return pointFor(middle(), parent) + (pivot() - middle()) * sizeIn(parent);
}

Box Rect::parentBox() const {
    for (Ref<SceneObject> above = object().parent(); above; above = above->parent())
        if (Ref<Rect> rect = above->get<Rect>()) return rect->box();
    return {};
}

vec2 Rect::sizeIn(const Box& parent) const {
    // Fill in a parent of 400 by 300 with `_size` (-20, -20) gives 380 by 280. On an axis whose
    // anchors coincide the span is 0 and `_size` is the whole.
    return fixed ? *fixed : stretched() ? parent.size() * (_anchor.max - _anchor.min) + _size : _size;
}
vec2 Rect::size() const { return sizeIn(stretched() && !fixed ? parentBox() : Box()); }

Box Rect::around(vec2 size) const {
    const vec2 from = -pivot() * size;
    return {from, from + size};
}
Box Rect::box() const { return around(size()); }

// Tweens and other code may have moved the object itself.
void Rect::noticeMoves() {
    vec2 now(object().localPosition());
    if (now == placed || fixed) return;
    placed = now;
    // `towards` holds only 1 and -1, so multiplying by it again undoes the multiplication in
    // `place`.
    _at = (now - held(parentBox())) * towards();
}

Box Rect::place(const Box& parent) {
    if (fixed) return box();
    // This measures against the parent's present size. Once the parent has been resized that is
    // too late, so `beforeResize` must have run by then.
    noticeMoves();
    if (vec2 position = held(parent) + _at * towards(); position != placed) {
        placed = position;
        object().setLocalPosition({position, object().localPosition().z});
    }
    return around(sizeIn(parent));
}

// What others moved was meant for the size that the parent still has.
void Rect::noticeMovesBelow(SceneObject& object) {
    for (const Ref<SceneObject>& child : object.children()) {
        Ref<Rect> rect = child->get<Rect>();
        if (rect) rect->noticeMoves();
        // Point anchors keep an element's size whatever its parent does, so nothing below it is
        // affected.
        if (!rect || rect->stretched()) noticeMovesBelow(*child);
    }
}
void Rect::afterResize() {
    place(parentBox());
    placeBelow(object(), box());
}
void Rect::placeBelow(SceneObject& object, const Box& own) {
    for (const Ref<SceneObject>& child : object.children()) {
        Ref<Rect> rect = child->get<Rect>();
        if (rect) rect->place(own);
        if (!rect || rect->stretched()) placeBelow(*child, rect ? rect->box() : own);
    }
}

vec2 Rect::anchoredPosition() const {
    const_cast<Rect*>(this)->noticeMoves();
    Box parent = parentBox();
    return held(parent) + _at * towards() - pointFor(pivot(), parent);
}
void Rect::setAnchoredPosition(vec2 position) {
    noticeMoves();
    Box parent = parentBox();
    _at = (position + pointFor(pivot(), parent) - held(parent)) * towards();
    place(parent);
}
void Rect::setAnchors(vec2 min, vec2 max) {
    vec2 position = anchoredPosition();
    beforeResize();
    // With the pivot written down, `held` is the very point that positions are counted from, so
    // `_at` is just the position with its signs turned inwards. `towards` has to see the new
    // anchors for that.
    _pivot = pivot();
    _anchor = {min, max};
    _at = position * towards();
    afterResize();
}
// The anchored position stays, so with point anchors the pivot keeps its place and the box shifts
// about it.
void Rect::setPivot(vec2 pivot) {
    vec2 position = anchoredPosition();
    beforeResize();
    _pivot = pivot;
    _at = position * towards();
    afterResize();
}
void Rect::setSizeDelta(vec2 size) {
    // `held` may depend on the size, so a move by others has to be measured before `_size`
    // changes.
    noticeMoves();
    beforeResize();
    _size = size;
    afterResize();
}
vec2 Rect::offsetMin() const { return anchoredPosition() - _size * pivot(); }
vec2 Rect::offsetMax() const { return anchoredPosition() + _size * (1.0f - pivot()); }
void Rect::setOffsets(vec2 min, vec2 max) {
    setSizeDelta(max - min);
    setAnchoredPosition(min + _size * pivot());
}
void Rect::setSize(int axis, float size) {
    vec2 delta = _size;
    // With FillAcross in a parent 400 wide, a width of 300 gives a delta of -100.
    delta[axis] = size - parentBox().size()[axis] * (_anchor.max - _anchor.min)[axis];
    setSizeDelta(delta);
}

std::array<vec3, 4> Rect::worldCorners() const {
    Box own = box();
    auto corner = [&](float x, float y) { return object().toWorld({x, y, 0}); };
    return {corner(own.min.x, own.min.y), corner(own.min.x, own.max.y), corner(own.max.x, own.max.y),
            corner(own.max.x, own.min.y)};
}
vec2 Rect::toLocal(vec2 screenPoint) const { return vec2(object().toLocal({screenPoint, object().position().z})); }
vec2 Rect::toScreen(vec2 localPoint) const { return vec2(object().toWorld({localPoint, 0})); }
bool Rect::contains(vec2 screenPoint) const { return box().contains(toLocal(screenPoint)); }
