/*
 * Creates popups under a common root and keeps the open ones on a stack. A popup pushes itself
 * when it is switched on and pops itself when it is switched off, and the back key is handed to
 * whichever is then on top. Root setters name the object that new popups go under; without one, a
 * canvas is looked for. A part that runs with the frames also watches whether the player has moved
 * since the last window.
 */
#include "game/core/popups/PopupManager.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/camera/OrbitRig.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "game/core/extensions/ExtensionsSceneObject.h"
#include "game/core/popups/Popup.h"

DESCRIBE(PopupRootSetter) { FIELDS(_setupOnAwake, _setupOnEnable) }
DESCRIBE(PopupRootSetterTemporary) {}

namespace PopupManager {
Event<Ref<Popup>> eventPopupOpened, eventPopupClosed;
Event<> eventRootUndefine;

static std::vector<Ref<Popup>> s_mainStack; // from the bottom up
static Ref<SceneObject> s_root;
static std::vector<Ref<PopupRootSetter>> s_rootSetters;

Ref<Popup> Create(Ref<Template> original) {
    // Lets the setters that listen name a root before root() has to search for one.
    if (!s_root) eventRootUndefine();
    return Create(original, root());
}

Ref<Popup> Create(Ref<Template> original, Ref<SceneObject> specifiedRoot) {
    if (!original) return logError("a popup without a template was asked for"), nullptr;
    Ref<SceneObject> copy = ExtensionsSceneObject::Create(original, specifiedRoot);
    if (!copy) return nullptr; // the last popup closed because all this is ending
    Ref<Popup> popup = copy->get<Popup>();
    if (!popup) {
        logError(format("'{}' is no popup", original->address()));
        World::destroy(copy);
        return nullptr;
    }
    // The largest index there is asks for the last place among the siblings, over the others.
    copy->setSiblingIndex(~size_t(0));
    return popup;
}

Ref<SceneObject> objectOf(const Ref<Popup>& popup) { return popup ? &popup->object() : nullptr; }

void CloseAll() {
    // Goes through a copy, because listeners told of a close may open or close popups and so
    // change the stack.
    for (const Ref<Popup>& popup : std::vector(s_mainStack))
        if (popup) popup->Close();
    s_mainStack.clear();
}

int Count() { return int(s_mainStack.size()); }
// A pointer and not a plain function, so that another count can be put in its place. HasMovedOn
// and NoneOpen ask through it, while Count and Top know only this stack.
bool (*IsAnyOpen)() = [] { return Count() > 0; };

static Ref<SceneObject> s_reader; // the player, from when a window opens until he takes a step without one
static vec3 s_readsAt{0};
// While a window is open, the player's place is noted anew each time. After the last one closes,
// HasMovedOn stays false until he is 0.4 metres from that place: 0.3 metres isn't enough, another
// 0.2 the same way is. If the player's object is gone, nothing is waited for.
static const Frame::Part watching(Phase::Animation, [] {
    constexpr float step = 0.4f; // metres
    const bool isOpen = IsAnyOpen();
    OrbitRig::setCovered(isOpen);
    if (isOpen) s_reader = World::findByTag("Player");
    if (!s_reader) return;
    if (isOpen)
        s_readsAt = s_reader->position();
    else if (glm::distance(s_reader->position(), s_readsAt) >= step)
        s_reader = nullptr;
});
bool HasMovedOn() { return !IsAnyOpen() && !s_reader; }
Ref<Popup> Top() { return s_mainStack.empty() ? nullptr : s_mainStack.back(); }
Task<> NoneOpen() {
    while (IsAnyOpen()) co_await nextFrame();
}

Ref<SceneObject> root() {
    if (s_root) return s_root;
    // Setters that are gone would otherwise be taken for the latest one below.
    std::erase(s_rootSetters, nullptr);
    if (!s_rootSetters.empty()) return s_root = &s_rootSetters.back()->object();
    s_root = nullptr; // a root that is gone would take the new popup with it
    for (const Ref<Canvas>& canvas : World::findAll<Canvas>())
        if (!canvas->inWorld()) s_root = &canvas->object(); // the last one serves
    return s_root;
}
void SetRoot(Ref<SceneObject> root) { s_root = root; }

void Register(Ref<PopupRootSetter> setter) {
    // A setter that registers again keeps its first place in the order.
    if (std::ranges::find(s_rootSetters, setter) == s_rootSetters.end()) s_rootSetters.push_back(setter);
}
void Unregister(Ref<PopupRootSetter> setter) { std::erase(s_rootSetters, setter); }

void PushToStack(Ref<Popup> popup, bool isTopHidden) {
    // The one below stops hearing the back key, so that one press doesn't close both; PopFromStack
    // gives it back.
    if (isTopHidden && !s_mainStack.empty() && s_mainStack.back()) s_mainStack.back()->SetEnabled(false);
    s_mainStack.push_back(popup);
    guarded("a listener to opening popups", [&] { eventPopupOpened(popup); });
}

void PopFromStack(Ref<Popup> popup) {
    auto place = std::ranges::find(s_mainStack, popup.handle(), &Ref<Popup>::handle);
    // Popups that CloseAll has dropped from the stack end here when they are switched off, and no
    // event is sent for them.
    if (place == s_mainStack.end()) return;
    bool isTop = place + 1 == s_mainStack.end();
    s_mainStack.erase(place);
    // When one further down closes, the top keeps the back key and nothing has to be handed on.
    if (!isTop) return;
    if (!s_mainStack.empty() && s_mainStack.back()) s_mainStack.back()->SetEnabled(true);
    eventPopupClosed(popup);
}
} // namespace PopupManager

void PopupRootSetter::onCreate() {
    // Without this flag the setter neither registers nor answers eventRootUndefine; it still takes
    // the root over after each frame.
    if (!_setupOnAwake) return;
    SetRoot();
    PopupManager::eventRootUndefine.add(this, &PopupRootSetter::SetRoot);
    PopupManager::Register(this);
}
void PopupRootSetter::onEnable() {
    if (_setupOnEnable) SetRoot();
}

void PopupRootSetterTemporary::onCreate() {
    // Read before SetRoot replaces it, so that onDisable can put the former root back.
    _cachedRoot = PopupManager::root();
    PopupManager::eventRootUndefine.add(this, &PopupRootSetterTemporary::SetRoot);
}
