/*
 * Looks up objects of the running scene for a play, by name or by shown text, and asks UiProbe
 * whether a finger can reach them. findTouchable builds on findTarget, and a failure comes back as
 * words in the target's `problem`.
 */
#include "engine/play/Targets.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/render/gpu/GpuStats.h"
#include "engine/scene/Frame.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiProbe.h"
#include "engine/ui/elements/Text.h"

namespace {
Ref<SceneObject> byName(const Ref<SceneObject>& object, std::string_view name, bool active) {
    std::string path = object->path();
    // The slash before the name makes `Shop/Buy` match `Menu/Shop/Buy` but not `Menu/OldShop/Buy`.
    if (object->active() == active && path.ends_with(name) && path[path.size() - name.size() - 1] == '/') return object;
    for (auto& child : object->children())
        if (auto found = byName(child, name, active)) return found;
    return nullptr;
}

void names(const Ref<SceneObject>& object, std::vector<std::string>& all) {
    all.push_back(object->name());
    for (auto& child : object->children()) names(child, all);
}
} // namespace

Target findTarget(const Word& name) {
    Target target;
    if (name.quoted)
        target.object = UiProbe::findText(name.text);
    else
        for (bool active : {true, false})
            for (auto& root : World::roots())
                if (!target.object) target.object = byName(root, name.text, active);
    if (target.object) return target;
    // The names of the whole world are gathered only after a failure, to suggest a similar one.
    std::vector<std::string> known;
    for (auto& root : World::roots()) names(root, known);
    target.problem = name.quoted ? format("nothing shows \"{}\"", name.text)
                                 : format("there is no '{}'", name.text) + didYouMean(name.text, known);
    return target;
}

Target findTouchable(const Word& name) {
    Target target = findTarget(name);
    if (!target.problem.empty()) return target;
    UiProbe::Answer answer = UiProbe::reach(target.object);
    // Set even if the object can't be reached; `problem` decides.
    target.pixel = answer.pixel;
    if (answer.reach != UiProbe::Reach::Fine) target.problem = answer.text();
    return target;
}

std::string textOf(Ref<SceneObject> object) {
    Ref<Text> text = object ? object->getBelow<Text>(true) : nullptr;
    // No object or no text in it gives an empty string.
    return text ? text->text() : std::string();
}

std::vector<Target> allTouchable() {
    std::vector<Target> all;
    for (const Canvas* canvas : Interface::canvases())
        for (const Canvas::Item& item : canvas->items()) {
            if (!item.graphic || !item.graphic->touchable()) continue;
            UiProbe::Answer answer = UiProbe::reach(&item.graphic->object());
            if (answer.reach == UiProbe::Reach::Fine) all.push_back({answer.element, answer.pixel, {}});
        }
    return all;
}

void drawForCounting() {
    // Cleared first, so that the figures cover this one picture and nothing drawn earlier.
    gpuStats() = {};
    Frame::draw();
}
