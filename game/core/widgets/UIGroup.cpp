#include "game/core/widgets/UIGroup.h"

#include "engine/ui/Groups.h"
#include "engine/ui/UiTweens.h"

DESCRIBE(UIGroup) {
    FIELDS(_fadeInDuration, _fadeInEase, _fadeOutDuration, _fadeOutEase, _eventShow, _eventHide)
    OPERATIONS(Show, Hide)
}

Ref<CanvasGroup> UIGroup::canvasGroup() {
    if (!_canvasGroup) _canvasGroup = get<CanvasGroup>();
    if (!_canvasGroup) _canvasGroup = object().add<CanvasGroup>();
    return _canvasGroup;
}
void UIGroup::setTouchable(bool touchable) {
    canvasGroup()->setBlocksTouches(touchable);
    canvasGroup()->setInteractable(touchable);
}

void UIGroup::Show() {
    object().setActive(true);
    setTouchable(true);
    OnShow();
    _eventShow();
    _tween.kill();
    _tween = tween(fadeTo(canvasGroup(), 1, _fadeInDuration * (1 - canvasGroup()->alpha())).ease(_fadeInEase));
    _tween.onComplete([this] { OnShowComplete(); });
}

void UIGroup::Hide(bool immediately) {
    if (!object().active()) return;
    setTouchable(false);
    OnHide();
    _eventHide();
    _tween.kill();
    if (immediately) return disappear();
    _tween = tween(fadeTo(canvasGroup(), 0, _fadeOutDuration).ease(_fadeOutEase));
    _tween.onComplete([this] { disappear(); });
}

void UIGroup::disappear() {
    OnHideComplete();
    object().setActive(false);
}
