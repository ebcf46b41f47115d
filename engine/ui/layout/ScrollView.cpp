/*
 * Scrolls content behind a window by moving the content's local position. The rest is reckoned
 * from offset(), the distance scrolled from the left or top edge, which normally runs from start()
 * to start() + overflow(). Drag events move the content at once and add up in pulled; arrange()
 * makes a speed of that each frame, or lets the content glide and spring back once no finger
 * drags. The bar follows last.
 */
#include "engine/ui/layout/ScrollView.h"

#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Interface.h"
#include "engine/ui/layout/Layouts.h"

constexpr float slowsDown = 4; // of its speed, each second

DESCRIBE(ScrollView) {
    FIELDS(_content, _viewport, _bar, _horizontal)
    OPERATIONS(position, layOutNow)
}

float ScrollView::overflow() const {
    Ref<Rect> window = viewport();
    if (!_content || !window) return 0;
    int axis = _horizontal ? 0 : 1;
    return std::max(0.0f, _content->size()[axis] - window->size()[axis]);
}

// Negative when the content is narrower than the window, which centres it: 300 units in 500 start
// at -100, so 100 from the left edge.
float ScrollView::start() const {
    if (!_horizontal || !_content || !viewport()) return 0;
    return std::min(0.0f, (_content->size().x - viewport()->size().x) / 2);
}

// Counted from the edges, so that it doesn't matter how the content is anchored.
float ScrollView::offset() const {
    Ref<Rect> window = viewport();
    if (!_content || !window) return 0;
    vec2 place(_content->object().localPosition());
    Box content = _content->box().moved(place), view = _content->parentBox();
    return _horizontal ? view.min.x - content.min.x : content.max.y - view.max.y;
}

void ScrollView::setOffset(float offset) {
    if (!_content) return;
    float by = offset - this->offset();
    if (by == 0) return;
    vec3 place = _content->object().localPosition();
    // A growing offset moves the content left, or up.
    _content->object().setLocalPosition(place + (_horizontal ? vec3(-by, 0, 0) : vec3(0, by, 0)));
}

// Vertically 1 is the top and 0 the bottom, horizontally 0 is the left. Content that fits counts
// as being at its beginning.
float ScrollView::position() const {
    float length = overflow(), part = length > 0 ? clamp01(offset() / length) : 0;
    return _horizontal ? part : 1 - part;
}

void ScrollView::setPosition(float position) {
    speed = 0;
    setOffset(start() + overflow() * clamp01(_horizontal ? position : 1 - position));
}

void ScrollView::layOutNow() {
    if (!_content) return;
    if (Ref<Layout> layout = _content->get<Layout>(); layout && layout->enabled()) layout->layOutNow();
}

// Lays out first, as the child's place may be out of date. The result is in the window's own
// coordinates, and empty for a child that isn't below the content.
std::optional<Box> ScrollView::placeOf(const Ref<Rect>& child) {
    layOutNow();
    const Ref<Rect> window = viewport();
    if (!child || !window || !_content || !child->object().isBelow(_content->object())) return {};
    const auto corners = child->worldCorners();
    return Box{window->toLocal(vec2(corners[0])), window->toLocal(vec2(corners[2]))};
}

// Scrolls just as far as needed, and not at all for a child in full view. One that sticks out at
// both ends is lined up with its beginning.
void ScrollView::show(Ref<Rect> child) {
    const std::optional<Box> place = placeOf(child);
    if (!place) return;
    const Box view = viewport()->box();
    const vec2 low = view.min - place->min, high = place->max - view.max; // beyond its edges
    const float before = _horizontal ? low.x : high.y, behind = _horizontal ? high.x : low.y;
    speed = 0;
    if (before > 0)
        setOffset(std::max(0.0f, offset() - before));
    else if (behind > 0)
        setOffset(std::min(overflow(), offset() + behind));
}

// Puts the child's centre beyond times its size further on than the window's. A child 100 wide,
// 250 right of the middle, with 0.5 scrolls by 200 and ends 50 right of it, unless an end of the
// content comes first.
void ScrollView::showAround(Ref<Rect> child, float beyond) {
    const std::optional<Box> place = placeOf(child);
    if (!place) return;
    const vec2 off = place->center() - viewport()->box().center(), past = beyond * place->size();
    const float by = _horizontal ? off.x - past.x : -off.y - past.y;
    speed = 0;
    setOffset(std::clamp(offset() + by, start(), start() + overflow()));
}

// Jumps to the goal to measure the way, then goes back. A speed that fades by slowsDown covers
// speed / slowsDown in all, so 300 units need 1200 a second. A way of a quarter of the window or
// less starts no glide.
void ScrollView::glideTo(Ref<Rect> child) {
    const float from = offset();
    showAround(child, 0);
    const float by = offset() - from;
    setOffset(from);
    if (std::abs(by) > viewport()->size()[_horizontal ? 0 : 1] / 4) speed = by * slowsDown;
}

void ScrollView::onGrab(const PointerEvent& event) {
    speed = 0;
    touching.insert(event.pointer);
}

void ScrollView::onDragEnd(const PointerEvent& event) {
    if (event.pointer == finger) finger = -1;
}

void ScrollView::onDrag(const PointerEvent& event) {
    // The first pointer to drag keeps the content until its drag ends; others are ignored.
    if (finger < 0) finger = event.pointer;
    if (event.pointer != finger) return;
    float scale = Canvas::scaleFor(Interface::screenSize());
    float by = (_horizontal ? -event.moved.x : event.moved.y) / scale;
    bool beyond = offset() < start() || offset() > start() + overflow();
    setOffset(offset() + by * (beyond ? 0.4f : 1)); // harder to pull past the ends
    pulled += by;
}

void ScrollView::arrange() {
    const float dt = gameClock.unscaledDeltaTime;
    if (hovered && Input::wheel() != 0)
        setOffset(std::clamp(offset() - Input::wheel() * 120, start(), start() + overflow()));
    if (finger < 0)
        glide(dt);
    else if (dt > 0)
        speed = glm::mix(speed, pulled / dt, 0.4f);
    pulled = 0;
    showBar();
}

void ScrollView::glide(float dt) {
    // Forgets pointers whose touch has ended or that have no touch at all, so that they don't hold
    // the content for ever.
    std::erase_if(touching, [](int id) {
        auto touch = std::ranges::find(Input::touches(), id, &Touch::id);
        return touch == Input::touches().end() || touch->ended;
    });
    if (!touching.empty()) speed = 0; // nothing glides away under a finger
    const float now = offset(), inside = std::clamp(now, start(), start() + overflow());
    constexpr float exact = 0.01f;        // units: places are sums
    if (std::abs(now - inside) > exact) { // springs back
        speed = 0;
        // Through the exponential the way back takes equally long at different frame rates: after
        // a sixtieth of a second about 79 of 100 units are left. The last half unit is skipped, as
        // the curve would never quite arrive.
        const float back = inside + (now - inside) * std::exp(-14 * dt);
        setOffset(std::abs(back - inside) < 0.5f ? inside : back);
    } else if (std::abs(speed) > 20) {
        setOffset(now + speed * dt);
        speed *= std::exp(-slowsDown * dt);
    }
}

void ScrollView::showBar() {
    const Ref<Rect> window = viewport();
    if (!_bar || !window) return;
    const int axis = _horizontal ? 0 : 1;
    // The bar's length is the visible part: a window of 300 on content of 1200 gives 0.25.
    // Scrolled to the end, start is 0.75, which makes anchors of 0.75 to 1 horizontally.
    // Vertically they are counted from the bottom, so 0 to 0.25.
    const float length = overflow(), size = window->size()[axis], part = size / std::max(size + length, 1.0f);
    const float start = (1 - part) * (length > 0 ? clamp01(offset() / length) : 0);
    vec2 low = _bar->anchorMin(), high = _bar->anchorMax();
    if (_horizontal)
        low.x = start, high.x = start + part;
    else
        low.y = 1 - start - part, high.y = 1 - start;
    if (low != _bar->anchorMin() || high != _bar->anchorMax()) _bar->setAnchors(low, high);
}
