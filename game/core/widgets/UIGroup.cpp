/*
 * Shows and hides an object by the alpha of its canvas group, with one tween for both directions.
 * Touches are switched, and the events raised, before the fade begins; the object is switched off
 * only after a fade out has ended.
 */
#include "game/core/widgets/UIGroup.h"

#include "engine/ui/Groups.h"
#include "engine/ui/UiTweens.h"
#include "game/core/widgets/Backdrop.h"

DESCRIBE(UIGroup) {
    FIELDS(_fadeInDuration, _fadeInEase, _fadeOutDuration, _fadeOutEase, _eventShow, _eventHide)
    OPERATIONS(Show, Hide)
}

void UIGroup::setTouchable(bool touchable) {
    const Ref<CanvasGroup> group = ownCanvasGroup(object());
    group->setBlocksTouches(touchable);
    group->setInteractable(touchable);
}

void UIGroup::Show() {
    object().setActive(true);
    setTouchable(true);
    OnShow();
    _eventShow();
    // A fade out still running would otherwise end in disappear() and switch the object off again.
    _tween.kill();
    const Ref<CanvasGroup> group = ownCanvasGroup(object());
    // From alpha 0.5 a fade of 0.3 seconds takes 0.15, so the speed stays the same.
    _tween = tween(fadeTo(group, 1, _fadeInDuration * (1 - group->alpha())).ease(_fadeInEase));
    _tween.onComplete([this] { OnShowComplete(); });
}

void UIGroup::Hide(bool immediately) {
    if (!object().active()) return;
    setTouchable(false);
    OnHide();
    _eventHide();
    _tween.kill();
    if (immediately) return disappear();
    _tween = tween(fadeTo(ownCanvasGroup(object()), 0, _fadeOutDuration).ease(_fadeOutEase));
    _tween.onComplete([this] { disappear(); });
}

void UIGroup::disappear() {
    // Listeners are told while the object is still active.
    OnHideComplete();
    object().setActive(false);
}
