/*
 * Turns the tree of objects below each outermost canvas into flat lists in drawing order and
 * paints them, repeating drawings whose look stayed the same. layOut() empties the lists, then
 * visit() goes down object by object and hands a Spot by value from parent to child, while clip
 * shapes and planes gather in the canvas and are referred to by number. draw() and covers() read
 * these results, so a layout has to come before them.
 */
#include "engine/ui/Canvas.h"

#include <bit>

#include "engine/base/WorkDone.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Rect.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/paint/Painter.h"

DESCRIBE(Canvas) {
    FIELDS(_inWorld, _onTop, _passes, _order)
    d.order(-110); // before the places of its elements
}

namespace {
// The start for united(): its minimum lies above its maximum, so the first box joined to it comes
// out unchanged.
constexpr Box nowhere{vec2(INFINITY), vec2(-INFINITY)};

// What a component is to a canvas. One question for each class, as there are hundreds of elements in each frame.
enum class Role : uint8_t { Unknown, None, Place, Influence, Graphic, Canvas };
// Indexed by the number of the type. Entries added by resizing are Unknown, so the casts run once
// for each class.
std::vector<Role> roles;
Role roleOf(Component& part) {
    const size_t number = part.type().number;
    if (number >= roles.size()) roles.resize(number + 1);
    Role& role = roles[number];
    if (role == Role::Unknown)
        role = dynamic_cast<Rect*>(&part)        ? Role::Place
               : dynamic_cast<Influence*>(&part) ? Role::Influence
               : dynamic_cast<Graphic*>(&part)   ? Role::Graphic
               : dynamic_cast<Canvas*>(&part)    ? Role::Canvas
                                                 : Role::None;
    return role;
}

// Some components of an object, by their numbers: what they do may bring new ones.
class Some {
public:
    void add(size_t number) { bits |= uint64_t(number < 64) << (number & 63); }
    template<class T, class F> void each(const SceneObject& object, F call) const {
        // Clears the lowest bit each time: bits 1 and 3 give component 1, then 3. The object's
        // list is asked for anew in each round, as a call may have made it grow.
        for (uint64_t rest = bits; rest; rest &= rest - 1)
            if (Component* part = object.components()[size_t(std::countr_zero(rest))]; part->running())
                call(static_cast<T&>(*part));
    }

private:
    uint64_t bits = 0;
};

// Where an object's own units lie in its parent.
Affine poseOf(const SceneObject& object) {
    vec2 scale(object.localScale()), place(object.localPosition());
    quat turn = object.localRotation();
    if (turn == noRotation) return {{scale.x, 0}, {0, scale.y}, place};
    return {vec2(turn * axisRight) * scale.x, vec2(turn * axisUp) * scale.y, place};
}

// A turn about z keeps forward at 1 and stays in the plane; a tilt counts from about 0.8 degrees.
bool leavesPlane(const SceneObject& object) {
    return std::abs(object.localPosition().z) > 1e-4f || (object.localRotation() * axisForward).z < 0.9999f;
}

Box united(const Box& a, const Box& b) { return {glm::min(a.min, b.min), glm::max(a.max, b.max)}; }

bool touching(const Box& a, const Box& b) {
    return a.min.x < b.max.x && b.min.x < a.max.x && a.min.y < b.max.y && b.min.y < a.max.y;
}
} // namespace

void Canvas::onEnable() {
    fit(around());
    Interface::add(this);
}
void Canvas::onDisable() {
    Interface::remove(this);
    shown = {};
}

Ref<Canvas> Canvas::around() const {
    Ref<SceneObject> parent = object().parent();
    return parent ? parent->getAbove<Canvas>() : nullptr;
}

// An overlay canvas is as large as the screen, counted in its own units, and lies so that places in it are pixels.
void Canvas::fit(const Ref<Canvas>& outer) {
    Ref<Rect> rect = get<Rect>();
    // An element of the outer canvas only if neither of the two is in the world.
    inner = outer && !outer->_inWorld && !_inWorld;
    if (inner || _inWorld) {
        if (rect) rect->fixed.reset();
        return;
    }
    vec2 screen = Interface::screenSize();
    // A screen of 2560 by 1600 gives min(1.33, 1.48) = 1.33, so the canvas is 1920 by 1200 units
    // and the extra height goes to its edges.
    float scale = scaleFor(screen);
    if (!rect) rect = object().add<Rect>();
    vec2 size = screen / scale;
    bool resized = rect->fixed != size;
    if (resized) rect->beforeResize();
    rect->fixed = size;
    const vec3 middle(screen * 0.5f, 0);
    if (object().position() != middle || object().rotation() != noRotation) object().setPose(middle, noRotation);
    if (object().localScale() != vec3(scale)) object().setLocalScale(vec3(scale));
    if (resized) rect->afterResize();
}

void Canvas::layOut(const std::vector<Canvas*>& canvases) {
    // All are emptied first: a nested canvas is filled when the walk reaches it, and under a
    // hidden parent it would keep its old items.
    for (Canvas* canvas : canvases) canvas->list.clear();
    for (size_t i = 0; i < canvases.size(); i++)
        if (!canvases[i]->around()) canvases[i]->layOut({}, {}, nullptr);
}

// What holds in the canvas around it holds in this one too.
void Canvas::layOut(const Spot& above, const std::vector<ClipShape>& clips, const Ref<Canvas>& outer) {
    fit(outer);
    // A copy, so that a clip number inherited from the outer canvas means the same shape here.
    clipShapes = clips;
    planeList = {{&object(), nowhere}};
    if (inner) return visit(object(), above);
    // Alpha and touch flags still hold from above, but pose, clip and plane begin anew: in the
    // canvas's own units in the world, in pixels over the screen.
    Spot root = above;
    const mat4& place = object().matrix();
    root.pose = _inWorld ? Affine() : Affine{vec2(place[0]), vec2(place[1]), vec2(place[3])};
    root.clip = root.plane = 0;
    visit(object(), root);
}

void Canvas::visit(SceneObject& object, const Spot& above) {
    Rect* rect = nullptr;
    Some influences, graphics;
    for (size_t i = 0; i < object.components().size(); i++) {
        Component* part = object.components()[i];
        switch (roleOf(*part)) {
        case Role::Place: rect = rect ? rect : static_cast<Rect*>(part); break;
        case Role::Influence: influences.add(i); break;
        case Role::Graphic: graphics.add(i); break;
        // The other canvas lists this object and all below it by itself. If it isn't running, the
        // walk ends here all the same, so nothing below it is shown.
        case Role::Canvas:
            if (part == this) break;
            if (part->running()) static_cast<Canvas*>(part)->layOut(above, clipShapes, this);
            return;
        default: break;
        }
    }
    workDone.placed++;
    influences.each<Influence>(object, [](Influence& influence) { influence.arrange(); });
    Spot spot = above;
    if (rect) spot.box = rect->place(above.box);
    // From the element above, not from the world: whatever moves that one takes this one along.
    bool own = inner || &object != &this->object();
    // The object of a canvas that isn't inner has its pose from layOut() already and must not get
    // it twice. A new plane counts in its object's own units and drops the clip, whose shape lies
    // on another plane.
    if (_inWorld && own && leavesPlane(object)) {
        spot.pose = {};
        spot.clip = 0;
        spot.plane = int(planeList.size());
        planeList.push_back({&object, nowhere});
    } else if (own)
        spot.pose = above.pose * poseOf(object);
    // After the pose and box are known, as clip areas need both, and before the graphics, so that
    // those of the same object are affected too.
    influences.each<Influence>(object, [&](Influence& influence) { influence.apply(spot, clipShapes); });
    // Listed before carry(), so what a graphic passes on reaches later graphics and children, but
    // not its own item.
    graphics.each<Graphic>(object, [&](Graphic& graphic) {
        add(graphic, spot);
        graphic.carry(spot);
    });
    for (size_t i = 0; i < object.childCount(); i++)
        if (SceneObject* child = object.child(i).get(); child && child->activeSelf()) visit(*child, spot);
}

void Canvas::add(Graphic& graphic, const Spot& spot) {
    Box reach; // that nobody asks for on a free screen
    // The overhang counts, so that a shadow reaching into the clip shape keeps its graphic in the
    // list.
    if (_inWorld || spot.clip) reach = boundsOf(spot.pose, spot.box.grown(graphic.overhang()));
    if (spot.clip && !touching(reach, clipShapes[size_t(spot.clip - 1)].bounds)) return;
    list.emplace_back(&graphic, spot);
    Box& all = planeList[size_t(spot.plane)].reach;
    all = united(all, reach);
}

void Canvas::draw(Painter& painter, int plane, float alpha) const {
    // Turns clip numbers of this canvas into those of the painter. If makeClip() returns 4 for the
    // first shape, this is 3, and spot.clip 1 becomes 4.
    int clipsBefore = 0;
    for (size_t i = 0; i < clipShapes.size(); i++) {
        painter.setPose(clipShapes[i].pose);
        clipsBefore = painter.makeClip(clipShapes[i].box, clipShapes[i].corners) - int(i) - 1;
    }
    shown.resize(list.size());
    for (size_t i = 0; i < list.size(); i++) {
        const Ref<Graphic>& graphic = list[i].graphic;
        Spot spot = list[i].spot;
        spot.alpha *= alpha;
        if (!graphic || spot.alpha <= 0 || spot.plane != plane) continue;
        // Taken before draw(), so that a redraw() called in there makes the next look differ.
        const Look look{graphic.handle(),
                        graphic->looks(),
                        {spot.pose.x, spot.pose.y},
                        spot.box,
                        spot.candy,
                        spot.alpha,
                        spot.clip ? clipsBefore + spot.clip : 0};
        auto& [lastLook, drawing] = shown[i];
        const bool isSame = look == lastLook;
        // The look leaves out the origin, so a graphic that has merely moved can be repeated at
        // its new place. A new look is first just noted, the next picture with the same look keeps
        // the drawing, and later ones can repeat it.
        if (isSame && painter.repeat(drawing, spot.pose.origin)) continue;
        painter.setPose(spot.pose);
        painter.setAlpha(look.alpha);
        painter.setClip(look.clip);
        painter.setTint(graphic->tint);
        painter.beginDrawing();
        graphic->draw(painter, spot);
        if (isSame)
            painter.keep(drawing);
        else
            shown[i] = {look, {}}; // what changes all the time would only be copied in vain
    }
}

bool Canvas::covers(const Item& item, vec2 point) const {
    if (std::abs(item.spot.pose.area()) < 1e-6f) return false; // shrunk to nothing
    // One test is enough for nested clip areas, as the inner shape's box is already cut to what
    // they share.
    if (item.spot.clip) {
        const ClipShape& shape = clipShapes[size_t(item.spot.clip - 1)];
        if (!shape.box.contains(shape.pose.inverse().point(point))) return false;
    }
    Box box = item.spot.box;
    constexpr float finger = 96; // small buttons feel touches beside them too
    // Each side grows by itself about the middle: 40 by 120 becomes 96 by 120. The clip was tested
    // before, so this reaches no further than the clip does.
    if (glm::any(glm::lessThan(box.size(), vec2(finger))) && item.graphic->object().get<Button>())
        box = Box::around(box.center(), glm::max(box.size(), vec2(finger)));
    return box.contains(item.spot.pose.inverse().point(point));
}
