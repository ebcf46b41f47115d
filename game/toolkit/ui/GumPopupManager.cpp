/*
 * Keeps the open windows in pairs, each with a background of its own right below it, and lets only
 * the topmost of those that are not closing be seen. The animators' events drive it: the start of
 * a show adds a pair, the start of a hide fades the background, and the end of a hide removes the
 * pair. Between these last two the entry stays in the dictionary with an untouchable background,
 * and by that a closing window is told from an open one.
 */
#include "game/toolkit/ui/GumPopupManager.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/Template.h"
#include "engine/ui/Element.h"
#include "engine/ui/Groups.h"
#include "engine/ui/UiTweens.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/core/widgets/Backdrop.h"

namespace Jorrin::JorrinFramework::UI {

DESCRIBE(PopupManager) { NEEDED(blackBackgroundPrototype) }

bool PopupManager::IsAnyOpen() {
    if (Instance())
        for (auto& [popup, background] : Instance()->_popupDict)
            if (background && background->touchable()) return true;
    // Asks for Count() and not for the global IsAnyOpen, since that one is set to this very
    // function in onFirstFrame and would call it without end.
    return ::PopupManager::Count();
}

void PopupManager::onFirstFrame() {
    ::PopupManager::IsAnyOpen = &IsAnyOpen;
    for (Ref<SceneObject> child : object().children()) {
        Ref<PopupAnimator> popup = child->get<PopupAnimator>();
        if (!popup) {
            logError(format("Child {} does not have a PopupAnimator component. Please ensure all children of "
                            "PopupManager have this component.",
                            child->name()));
            continue;
        }
        popup->onShowStart.add(this, [this, popup] { Open(popup); });
        popup->onHideStart.add(this, [this, popup] { HideBackground(popup); });
        popup->onHideFinished.add(this, [this, popup] { FinishClose(popup); });
    }
}

void PopupManager::Open(Ref<PopupAnimator> popup) {
    // A window that is shown again while it closes passes this test, because Show completes the
    // hide first, and FinishClose then erases the old entry.
    if (_popupDict.find(popup)) return logWarning(format("Popup {} is already open!", popup->object().name()));
    const size_t count = _popupDict.size();
    Ref<SceneObject> background = World::instantiate(blackBackgroundPrototype, &object());
    // An open window takes two places. With two of them open, 0 to 3 are taken, so the background
    // goes to 4 and the window to 5.
    background->setSiblingIndex(2 * count);
    popup->object().setSiblingIndex(2 * count + 1);

    Ref<Graphic> picture = _popupDict[popup] = background->get<Graphic>();
    // The alpha that the prototype brings is the goal of the fade, so it is read before it is set
    // to 0.
    const float alpha = picture->alpha();
    picture->setAlpha(0);
    tween(fadeTo(picture, alpha, BACKGROUND_FADE_DURATION)).unscaled();
    ShowTop();
}

void PopupManager::ShowTop() {
    Ref<PopupAnimator> top;
    for (auto& [popup, background] : _popupDict)
        if (background && background->touchable()) top = popup; // those that close hide nothing more
    for (auto& [popup, background] : _popupDict)
        if (background && background->touchable()) ownCanvasGroup(popup->object())->setAlpha(popup == top ? 1 : 0);
}

void PopupManager::HideBackground(Ref<PopupAnimator> popup) {
    const Ref<Graphic>* background = _popupDict.find(popup);
    if (!background)
        return logWarning(format("Popup {} does not have an associated background to hide.", popup->object().name()));
    if (!*background) return;
    (*background)->setTouchable(false); // who closes a window has his stick back at once
    tween(fadeTo(*background, 0, BACKGROUND_FADE_DURATION)).unscaled();
    // Must follow setTouchable(false): only then is this window passed over, and the one below it
    // gets its alpha back.
    ShowTop();
}

void PopupManager::FinishClose(Ref<PopupAnimator> popup) {
    if (const Ref<Graphic>* background = _popupDict.find(popup)) {
        // The background is destroyed before the entry is erased, as the pointer leads into that
        // entry.
        if (*background) World::destroy(&(*background)->object());
        _popupDict.erase(popup);
    } else
        logWarning(format("Popup {} is not open!", popup->object().name()));
    popup->object().setSiblingIndex(~size_t(0));
}

} // namespace Jorrin::JorrinFramework::UI
