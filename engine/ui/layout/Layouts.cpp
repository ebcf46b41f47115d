/*
 * Places an object's active children from their sizes and, if asked, takes the size of what they
 * fill. layOutNow() gathers the children, inner layouts first, and hands them with the padded room
 * to the lay() of a row, column or grid. That returns the space used and sets the places through
 * put(). Sizes and places are written when they differ, so a layout at rest changes nothing.
 */
#include "engine/ui/layout/Layouts.h"

#include "engine/ui/elements/Text.h"

DESCRIBE(Layout) {
    FIELDS(_spacing, _padding, _align, _fitWidth, _fitHeight)
    OPERATIONS(layOutNow)
}
DESCRIBE(RowLayout) {}
DESCRIBE(ColumnLayout) {}
DESCRIBE(GridLayout) { FIELDS(_cell, _columns) }

void Layout::layOutNow() {
    Ref<Rect> rect = get<Rect>();
    if (!rect) return;
    std::vector<Ref<Rect>> children;
    for (const Ref<SceneObject>& child : object().children()) {
        Ref<Rect> own = child->activeSelf() ? child->get<Rect>() : nullptr;
        if (!own) continue;
        // Children that take the size of their own content need to know it first.
        if (Ref<Layout> inner = child->get<Layout>(); inner && inner->enabled()) inner->layOutNow();
        children.push_back(own);
    }
    // The padding is left, top, right, bottom, while low and high pair left with bottom and right
    // with top.
    const vec2 low(_padding.x, _padding.w), high(_padding.z, _padding.y);
    // Worked out anew at each call, since the box changes when setSize() has run.
    const auto room = [&] { return Box{rect->box().min + low, rect->box().max - high}; };
    vec2 used = lay(children, room()) + low + high, size = rect->size();
    vec2 wanted{_fitWidth ? used.x : size.x, _fitHeight ? used.y : size.y};
    if (wanted == size) return;
    for (int axis : {0, 1})
        if (wanted[axis] != size[axis]) rect->setSize(axis, wanted[axis]);
    lay(children, room()); // the pivot may stand elsewhere in the new size
}

// The child's box is relative to its own position, so the pivot is taken out here. A child of 100
// by 40 with its pivot in the middle has min.x -50 and max.y 20; for a top left of (0, 0) it goes
// to (50, -20). Its depth stays.
void Layout::put(const Ref<Rect>& child, vec2 topLeft) const {
    Box own = child->box();
    vec3 position{topLeft.x - own.min.x, topLeft.y - own.max.y, child->object().localPosition().z};
    if (position != child->object().localPosition()) child->object().setLocalPosition(position);
}

vec2 RowLayout::lay(const std::vector<Ref<Rect>>& children, const Box& room) {
    vec2 used{0};
    Ref<Rect> words;
    for (const Ref<Rect>& child : children) {
        if (Ref<Text> text = child->get<Text>(); text && text->hugging()) {
            words = child;
            // Back to the full width first, so that words which were squeezed earlier grow again
            // when there is room.
            if (float width = text->preferredSize().x; width != child->size().x) child->setSize(0, width);
        }
        used = {used.x + child->size().x + (used.x > 0 ? _spacing.x : 0), std::max(used.y, child->size().y)};
    }
    // Where there isn't room for all, the words get smaller.
    if (float over = used.x - room.size().x; over > 0 && words && !_fitWidth) {
        // The last hugging text alone gives way: 340 units in a room of 300 take a text of 200
        // down to 160. With _fitWidth the row grows instead.
        words->setSize(0, std::max(1.0f, words->size().x - over));
        used.x = room.size().x;
    }
    // Without room to spare the row starts at the left edge, whatever the alignment.
    float x = room.min.x + std::max(0.0f, room.size().x - used.x) * _align.min.x;
    for (const Ref<Rect>& child : children) {
        vec2 size = child->size();
        put(child, {x, room.max.y - (room.size().y - size.y) * (1 - _align.min.y)});
        x += size.x + _spacing.x;
    }
    return used;
}

vec2 ColumnLayout::lay(const std::vector<Ref<Rect>>& children, const Box& room) {
    vec2 used{0};
    for (const Ref<Rect>& child : children)
        used = {std::max(used.x, child->size().x), used.y + child->size().y + (used.y > 0 ? _spacing.y : 0)};
    // Starts at the top and goes down; an _align of 1 is the top, 0 the bottom. A column too long
    // for the room runs out at its lower end.
    float y = room.max.y - std::max(0.0f, room.size().y - used.y) * (1 - _align.min.y);
    for (const Ref<Rect>& child : children) {
        vec2 size = child->size();
        put(child, {room.min.x + (room.size().x - size.x) * _align.min.x, y});
        y -= size.y + _spacing.y;
    }
    return used;
}

vec2 GridLayout::lay(const std::vector<Ref<Rect>>& children, const Box& room) {
    // n cells have n - 1 gaps, so one more gap is added to the room before dividing. 430 units
    // with cells of 100 and gaps of 10 give 440 / 110, so 4; the 0.01 keeps rounding errors from
    // making that 3.
    int fitting = int((room.size().x + _spacing.x + 0.01f) / std::max(1.0f, _cell.x + _spacing.x));
    int columns = std::max(1, _columns > 0 ? _columns : fitting);
    int count = int(children.size()), rows = (count + columns - 1) / columns, wide = std::min(count, columns);
    // Without children this would be minus the spacing, hence the 0.
    vec2 used = glm::max(vec2(wide, rows) * (_cell + _spacing) - _spacing, vec2(0));
    vec2 free = glm::max(room.size() - used, vec2(0));
    vec2 start{room.min.x + free.x * _align.min.x, room.max.y - free.y * (1 - _align.min.y)};
    for (int i = 0; i < count; i++) {
        vec2 place = vec2(i % columns, -(i / columns)) * (_cell + _spacing);
        const Ref<Rect>& child = children[size_t(i)];
        // Children keep their size and stand in the middle of their cells.
        put(child, start + place + vec2(0.5f, -0.5f) * (_cell - child->size()));
    }
    return used;
}
