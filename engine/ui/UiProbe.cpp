#include "engine/ui/UiProbe.h"

#include "engine/base/Format.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/elements/Text.h"
#include "engine/ui/pointer/PointerEvent.h"

namespace {
bool listens(const SceneObject& object) {
    return object.get<PointerClickHandler>() || object.get<PointerDownHandler>() || object.get<DragHandler>();
}

std::string withoutTags(std::string_view text) {
    std::string plain;
    for (size_t i = 0; i < text.size(); i++) {
        size_t end = text[i] == '<' ? text.find('>', i) : text.npos;
        if (end == text.npos)
            plain += text[i] == '\n' ? ' ' : text[i];
        else
            i = end;
    }
    return plain;
}
} // namespace

UiProbe::Answer UiProbe::reach(Ref<SceneObject> element) {
    Answer answer;
    answer.element = element;
    if (!element) return answer;
    answer.reach = Reach::Hidden;
    for (Ref<SceneObject> above = element; above; above = above->parent())
        if (!above->activeSelf()) answer.by = above;
    if (answer.by) return answer;

    // The element's own place in this frame, or that of the nearest thing that is drawn above or below it.
    const Canvas::Item* shown = nullptr;
    const Canvas* canvas = nullptr;
    for (const Canvas* one : Interface::canvases())
        for (const Canvas::Item& item : one->items()) {
            if (one->inWorld() || !item.graphic || !item.graphic->object().isBelow(*element)) continue;
            if (!shown || &item.graphic->object() == element.get()) shown = &item, canvas = one;
            if (&item.graphic->object() == element.get()) break;
        }
    if (!shown) return answer;
    answer.pixel = shown->spot.pose.point(shown->spot.box.center());
    vec2 screen = Interface::screenSize();
    answer.reach = Reach::Outside;
    if (!Box{vec2(0), screen}.contains(answer.pixel) || !canvas->covers(*shown, answer.pixel)) return answer;

    answer.reach = Reach::Deaf;
    Ref<SceneObject> listener;
    for (Ref<SceneObject> above = element; above && !listener; above = above->parent())
        if (listens(*above)) listener = above;
    Ref<SceneObject> top = elementAt(answer.pixel);
    if (!top) return answer;
    if (!top->isBelow(listener ? *listener : *element) && !element->isBelow(*top)) {
        answer.reach = Reach::Covered;
        answer.by = top;
        return answer;
    }
    if (!listener) return answer;
    answer.reach = Interface::acceptsTouches(*listener) ? Reach::Fine : Reach::Disabled;
    answer.by = listener;
    return answer;
}

std::string UiProbe::Answer::text() const {
    std::string name = element ? element->path() : "the element", other = by ? by->path() : "";
    switch (reach) {
    case Reach::Fine: return name + " can be tapped";
    case Reach::Missing: return "there is no such element";
    case Reach::Hidden:
        return by ? format("{} is hidden, because {} is switched off", name, other) : name + " isn't shown";
    case Reach::Outside: return name + " lies outside of the screen or of its list";
    case Reach::Disabled: return format("{} is disabled", other);
    case Reach::Covered: return format("{} is covered by {}", name, other);
    case Reach::Deaf: return name + " doesn't react to taps";
    }
    return name;
}

Ref<SceneObject> UiProbe::elementAt(vec2 pixel) {
    auto hits = Interface::hits(pixel);
    return hits.empty() ? nullptr : Ref<SceneObject>(&hits[0].graphic->object());
}

Ref<SceneObject> UiProbe::findText(std::string_view shown) {
    const auto& canvases = Interface::canvases();
    for (size_t i = canvases.size(); i-- > 0;)
        for (size_t k = canvases[i]->items().size(); k-- > 0;) {
            Ref<Text> text = refCast<Text>(canvases[i]->items()[k].graphic);
            if (text && text->running() && withoutTags(text->text()) == shown) return &text->object();
        }
    return nullptr;
}
