#include "engine/ui/Canvas.h"

#include "engine/base/WorkDone.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Rect.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/paint/Painter.h"

DESCRIBE(Canvas) {
    FIELDS(_inWorld, _onTop, _order)
    d.order(-110); // before the places of its elements
}

namespace {
constexpr Box nowhere{vec2(INFINITY), vec2(-INFINITY)};

// What a component is to a canvas. One question for each class, as there are hundreds of elements in each frame.
enum class Role : uint8_t { Unknown, None, Place, Influence, Graphic };
Role roleOf(Component& part) {
    static std::vector<Role> roles;
    const size_t number = part.type().number;
    if (number >= roles.size()) roles.resize(number + 1);
    Role& role = roles[number];
    if (role == Role::Unknown)
        role = dynamic_cast<Rect*>(&part)        ? Role::Place
               : dynamic_cast<Influence*>(&part) ? Role::Influence
               : dynamic_cast<Graphic*>(&part)   ? Role::Graphic
                                                 : Role::None;
    return role;
}

// Where an object's own units lie in its parent.
Affine poseOf(const SceneObject& object) {
    vec2 scale(object.localScale()), place(object.localPosition());
    quat turn = object.localRotation();
    if (turn == noRotation) return {{scale.x, 0}, {0, scale.y}, place};
    return {vec2(turn * axisRight) * scale.x, vec2(turn * axisUp) * scale.y, place};
}

bool leavesPlane(const SceneObject& object) {
    return std::abs(object.localPosition().z) > 1e-4f || (object.localRotation() * axisForward).z < 0.9999f;
}

Box united(const Box& a, const Box& b) { return {glm::min(a.min, b.min), glm::max(a.max, b.max)}; }

bool touching(const Box& a, const Box& b) {
    return a.min.x < b.max.x && b.min.x < a.max.x && a.min.y < b.max.y && b.min.y < a.max.y;
}
} // namespace

void Canvas::onEnable() {
    fit();
    Interface::add(this);
}
void Canvas::onDisable() { Interface::remove(this); }

Ref<Canvas> Canvas::around() const {
    Ref<SceneObject> parent = object().parent();
    return parent ? parent->getAbove<Canvas>() : nullptr;
}

// An overlay canvas is as large as the screen, counted in its own units, and lies so that places in it are pixels.
void Canvas::fit() {
    Ref<Rect> rect = get<Rect>();
    Ref<Canvas> outer = around();
    inner = outer && !outer->_inWorld && !_inWorld;
    if (inner || _inWorld) {
        if (rect) rect->fixed.reset();
        return;
    }
    vec2 screen = Interface::screenSize();
    float scale = scaleFor(screen);
    if (!rect) rect = object().add<Rect>();
    vec2 size = screen / scale;
    bool resized = rect->fixed != size;
    if (resized) rect->beforeResize();
    rect->fixed = size;
    object().setPose(vec3(screen * 0.5f, 0), noRotation);
    object().setLocalScale(vec3(scale));
    if (resized) rect->afterResize();
}

void Canvas::layOut(const std::vector<Canvas*>& canvases) {
    for (Canvas* canvas : canvases) canvas->list.clear();
    for (size_t i = 0; i < canvases.size(); i++)
        if (!canvases[i]->around()) canvases[i]->layOut({}, {});
}

// What holds in the canvas around it holds in this one too.
void Canvas::layOut(const Spot& above, const std::vector<ClipShape>& clips) {
    fit();
    clipShapes = clips;
    planeList = {{&object(), nowhere}};
    if (inner) return visit(object(), above);
    Spot root = above;
    const mat4& place = object().matrix();
    root.pose = _inWorld ? Affine() : Affine{vec2(place[0]), vec2(place[1]), vec2(place[3])};
    root.clip = root.plane = 0;
    visit(object(), root);
}

void Canvas::visit(SceneObject& object, const Spot& above) {
    workDone.placed++;
    Rect* rect = nullptr;
    bool influenced = false, seen = false;
    for (Component* part : object.components()) {
        const Role role = roleOf(*part);
        if (role == Role::Place && !rect) rect = static_cast<Rect*>(part);
        if (role == Role::Influence && part->running()) static_cast<Influence*>(part)->arrange();
        influenced |= role == Role::Influence, seen |= role == Role::Graphic;
    }
    Spot spot = above;
    if (rect) spot.box = rect->place(above.box);
    // From the element above, not from the world: whatever moves that one takes this one along.
    bool own = inner || &object != &this->object();
    if (_inWorld && own && leavesPlane(object)) {
        spot.pose = {};
        spot.clip = 0;
        spot.plane = int(planeList.size());
        planeList.push_back({&object, nowhere});
    } else if (own)
        spot.pose = above.pose * poseOf(object);
    for (size_t i = 0; influenced && i < object.components().size(); i++)
        if (Component* part = object.components()[i]; part->running() && roleOf(*part) == Role::Influence)
            static_cast<Influence*>(part)->apply(spot, clipShapes);
    for (size_t i = 0; seen && i < object.components().size(); i++) {
        Component* part = object.components()[i];
        if (!part->running() || roleOf(*part) != Role::Graphic) continue;
        auto* graphic = static_cast<Graphic*>(part);
        Box reach = boundsOf(spot.pose, spot.box.grown(graphic->overhang()));
        if (!spot.clip || touching(reach, clipShapes[size_t(spot.clip - 1)].bounds)) {
            list.push_back({graphic, spot});
            Box& all = planeList[size_t(spot.plane)].reach;
            all = united(all, reach);
        }
        graphic->carry(spot);
    }
    for (size_t i = 0; i < object.childCount(); i++)
        if (Ref<SceneObject> child = object.child(i); child->activeSelf()) {
            Ref<Canvas> canvas = child->get<Canvas>();
            if (!canvas)
                visit(*child, spot);
            else if (canvas->running())
                canvas->layOut(spot, clipShapes);
        }
}

void Canvas::draw(Painter& painter, int plane, float alpha) const {
    std::vector<int> numbers{0};
    for (const ClipShape& clip : clipShapes) {
        painter.setPose(clip.pose);
        numbers.push_back(painter.makeClip(clip.box, clip.corners));
    }
    for (const Item& item : list) {
        if (!item.graphic || item.spot.alpha <= 0 || item.spot.plane != plane) continue;
        painter.setPose(item.spot.pose);
        painter.setAlpha(item.spot.alpha * alpha);
        painter.setClip(numbers[size_t(item.spot.clip)]);
        painter.setTint(item.graphic->tint);
        item.graphic->draw(painter, item.spot);
    }
}

bool Canvas::covers(const Item& item, vec2 point) const {
    if (std::abs(item.spot.pose.area()) < 1e-6f) return false; // shrunk to nothing
    if (item.spot.clip) {
        const ClipShape& shape = clipShapes[size_t(item.spot.clip - 1)];
        if (!shape.box.contains(shape.pose.inverse().point(point))) return false;
    }
    Box box = item.spot.box;
    constexpr float finger = 96; // small buttons feel touches beside them too
    if (glm::any(glm::lessThan(box.size(), vec2(finger))) && item.graphic->object().get<Button>())
        box = Box::around(box.center(), glm::max(box.size(), vec2(finger)));
    return box.contains(item.spot.pose.inverse().point(point));
}
