/*
 * Tells whether a tap on an element's middle would get to it, and finds elements by the words they
 * show. reach() sets the worst verdict first and betters it with each check passed: switched on,
 * drawn, inside the screen and its clips, touched there, not covered, accepting touches. The order
 * decides which obstacle is named when there are several. Places come from the items that the
 * canvases hold, so something that isn't drawn has none.
 */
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
    // "<b>Hi</b>" gives "Hi": i lands on the '>' and the loop steps past it. A '<' that is never
    // closed is kept as plain text, and a line break becomes a space.
    for (size_t i = 0; i < text.size(); i++) {
        size_t end = text[i] == '<' ? text.find('>', i) : text.npos;
        if (end == text.npos)
            plain += text[i] == '\n' ? ' ' : text[i];
        else
            i = end;
    }
    return plain;
}

struct Shown {
    const Canvas::Item* item = nullptr;
    const Canvas* canvas = nullptr;
};
// The element's own place in this frame, or that of the nearest thing that is drawn below it.
Shown shownOf(const SceneObject& element) {
    Shown shown;
    for (const Canvas* canvas : Interface::canvases())
        for (const Canvas::Item& item : canvas->items()) {
            if (canvas->inWorld() || !item.graphic || !item.graphic->object().isBelow(element)) continue;
            if (&item.graphic->object() == &element) return {&item, canvas};
            // The first one below is only kept in reserve: the element's own item may still come
            // later and wins.
            if (!shown.item) shown = {&item, canvas};
        }
    return shown;
}

Ref<SceneObject> listenerAbove(Ref<SceneObject> object) {
    while (object && !listens(*object)) object = object->parent();
    return object;
}
} // namespace

UiProbe::Answer UiProbe::reach(Ref<SceneObject> element) {
    Answer answer;
    answer.element = element;
    if (!element) return answer;
    answer.reach = Reach::Hidden;
    // Goes on to the root without stopping, so of several switched-off ancestors the outermost is
    // named: switching on an inner one alone wouldn't help.
    for (Ref<SceneObject> above = element; above; above = above->parent())
        if (!above->activeSelf()) answer.by = above;
    if (answer.by) return answer;

    const auto [shown, canvas] = shownOf(*element);
    if (!shown) return answer;
    answer.pixel = shown->spot.pose.point(shown->spot.box.center());
    vec2 screen = Interface::screenSize();
    answer.reach = Reach::Outside;
    // The pixel has to be on the screen and also in what the canvas leaves visible of the item,
    // such as the window of a scrolled list.
    if (!Box{vec2(0), screen}.contains(answer.pixel) || !canvas->covers(*shown, answer.pixel)) return answer;

    answer.reach = Reach::Deaf;
    const Ref<SceneObject> listener = listenerAbove(element), top = Interface::elementAt(answer.pixel);
    // Nothing takes touches at this pixel, so even an element with a listener stays Deaf.
    if (!top) return answer;
    // An icon on the same button may be on top, since its taps go up to the same listener. So may
    // an element that this one is itself a part of. Anything else covers it, which is told even
    // when nobody would have listened.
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

Ref<SceneObject> UiProbe::findText(std::string_view shown) {
    const auto& canvases = Interface::canvases();
    // Runs backwards so that the topmost match is met first. As line breaks count as spaces, "Buy
    // now" also finds a label that is broken after "Buy".
    for (size_t i = canvases.size(); i-- > 0;)
        for (size_t k = canvases[i]->items().size(); k-- > 0;) {
            Ref<Text> text = refCast<Text>(canvases[i]->items()[k].graphic);
            if (text && text->running() && withoutTags(text->text()) == shown) return &text->object();
        }
    return nullptr;
}
