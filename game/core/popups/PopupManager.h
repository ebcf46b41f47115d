// All open popups, one over the other. The back key closes the one on top.
#pragma once
#include "engine/scene/Component.h"
#include "engine/task/Task.h"

class Popup;
class PopupRootSetter;
class Template;

namespace PopupManager {
Ref<SceneObject> objectOf(const Ref<Popup>& popup); // none of none

// A copy that begins to open, over all others. None, after an error, for a template that is no popup.
Ref<Popup> Create(Ref<Template> original);
Ref<Popup> Create(Ref<Template> original, Ref<SceneObject> specifiedRoot);
// The same, for those who want another component of it.
template<class T> Ref<T> Create(Ref<Template> original) {
    const Ref<SceneObject> popup = objectOf(Create(std::move(original)));
    return popup ? popup->get<T>() : nullptr;
}
// Those that are locked stay on the screen, but out of the back key's order.
void CloseAll();
int Count();
// Toasts then stay at the foot, and the eye where it is. Minigames that have windows of their own count them, too.
extern bool (*IsAnyOpen)();
bool HasMovedOn(); // nothing is open, and the player has taken a step since he closed the last one
Ref<Popup> Top();  // none when nothing is open
// For windows that the player hasn't asked for: until he has closed what he is reading.
//     co_await PopupManager::NoneOpen();
Task<> NoneOpen();

extern Event<Ref<Popup>> eventPopupOpened;
extern Event<Ref<Popup>> eventPopupClosed; // only of the one on top

// What popups and the toast are made under: the latest root setter, or else a canvas over the screen.
Ref<SceneObject> root();
void SetRoot(Ref<SceneObject> root);
extern Event<> eventRootUndefine; // somebody needs a root, and there is none
void Register(Ref<PopupRootSetter> setter);
void Unregister(Ref<PopupRootSetter> setter);

// For popups.
void PushToStack(Ref<Popup> popup, bool isTopHidden);
void PopFromStack(Ref<Popup> popup);
} // namespace PopupManager

// Says where popups appear in its scene.
class PopupRootSetter : public Component {
    COMPONENT(PopupRootSetter, Component)
    void onCreate() override;
    void onEnable() override;
    void onAfterFrame() override { SetRoot(); }
    void onDestroy() override { PopupManager::Unregister(this); }
    void SetRoot() { PopupManager::SetRoot(&object()); }

    bool _setupOnAwake = true, _setupOnEnable = true;
};

// Takes popups over for as long as it is switched on, where there is no other setter.
class PopupRootSetterTemporary : public Component {
    COMPONENT(PopupRootSetterTemporary, Component)
    void onCreate() override;
    void onEnable() override { SetRoot(); }
    void onDisable() override { PopupManager::SetRoot(_cachedRoot); }
    void SetRoot() { PopupManager::SetRoot(&object()); }

    Ref<SceneObject> _cachedRoot;
};
