#include "engine/play/Targets.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/render/gpu/Gpu.h"
#include "engine/scene/Frame.h"
#include "engine/scene/World.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Text.h"

namespace {
// Where an element shows itself: its own picture, or the first below it.
bool locate(const SceneObject& object, vec2& pixel) {
    for (const Canvas* canvas : Interface::canvases()) {
        if (canvas->inWorld()) continue;
        for (const Canvas::Item& item : canvas->items())
            if (item.graphic && item.graphic->object().isBelow(object)) {
                pixel = item.spot.pose.point((item.spot.box.min + item.spot.box.max) * 0.5f);
                return true;
            }
    }
    return false;
}

Ref<SceneObject> byName(const Ref<SceneObject>& object, std::string_view name, bool active) {
    std::string path = object->path();
    if (object->active() == active && path.ends_with(name) && path[path.size() - name.size() - 1] == '/') return object;
    for (auto& child : object->children())
        if (auto found = byName(child, name, active)) return found;
    return nullptr;
}

Ref<SceneObject> byText(std::string_view text) {
    for (const Ref<Text>& label : World::findAll<Text>())
        if (label->text() == text) return Ref<SceneObject>(&label->object());
    return nullptr;
}

void names(const Ref<SceneObject>& object, std::vector<std::string>& all) {
    all.push_back(object->name());
    for (auto& child : object->children()) names(child, all);
}
} // namespace

Target findTarget(const Word& name) {
    Target target;
    if (name.quoted) target.object = byText(name.text);
    else
        for (bool active : {true, false})
            for (auto& root : World::roots())
                if (!target.object) target.object = byName(root, name.text, active);
    if (target.object) return target;
    std::vector<std::string> known;
    for (auto& root : World::roots()) names(root, known);
    std::string near = nearestWord(name.text, known);
    target.problem = name.quoted ? format("nothing shows \"{}\"", name.text)
                                 : format("there is no '{}'", name.text) + (near.empty() ? "" : format("; did you mean '{}'?", near));
    return target;
}

Target findTouchable(const Word& name) {
    Target target = findTarget(name);
    if (!target.problem.empty()) return target;
    const SceneObject& object = *target.object;
    if (!object.active()) target.problem = "it is hidden";
    else if (!locate(object, target.pixel)) target.problem = "it has nothing to touch on the screen";
    if (!target.problem.empty()) return target;
    vec2 screen = Interface::screenSize();
    auto hits = Interface::hits(target.pixel);
    if (target.pixel.x < 0 || target.pixel.y < 0 || target.pixel.x > screen.x || target.pixel.y > screen.y) target.problem = "it lies outside the screen";
    else if (hits.empty()) target.problem = "touches pass through it";
    else if (const SceneObject& top = hits[0].graphic->object(); !top.isBelow(object) && !object.isBelow(top))
        target.problem = format("it is covered by {}", top.path());
    else if (!hits[0].interactable) target.problem = "it is disabled";
    return target;
}

std::string textOf(Ref<SceneObject> object) {
    Ref<Text> text = object ? object->getBelow<Text>(true) : nullptr;
    return text ? text->text() : std::string();
}

std::vector<Target> allTouchable() {
    std::vector<Target> all;
    for (const Canvas* canvas : Interface::canvases()) {
        if (canvas->inWorld()) continue;
        for (const Canvas::Item& item : canvas->items()) {
            if (!item.graphic || !item.graphic->touchable()) continue;
            vec2 pixel = item.spot.pose.point((item.spot.box.min + item.spot.box.max) * 0.5f);
            auto hits = Interface::hits(pixel);
            if (!hits.empty() && hits[0].graphic == item.graphic) all.push_back({Ref<SceneObject>(&item.graphic->object()), pixel, {}});
        }
    }
    return all;
}

void drawForCounting() {
    gpuStats() = {};
    Frame::draw();
}
