/*
 * Makes the steps that Popup::BuildSequence puts into a popup's sequence. Apply turns the part's
 * range into a start and a length and asks GetTween for the step. The fade and the scale set their
 * starting state there and return a tween to the end state.
 */
#include "game/core/popups/PopupAnimation.h"

#include "engine/ui/Groups.h"
#include "engine/ui/UiTweens.h"
#include "game/core/popups/Popup.h"
#include "game/core/widgets/Backdrop.h"

DESCRIBE(PopupAnimation) { FIELDS(_durationRange) }
DESCRIBE(PopupAnimationBackground) { FIELDS(_closeOnClick, _color) }
DESCRIBE(PopupAnimationFade) {}
DESCRIBE(PopupAnimationScale) { FIELDS(_target, _scaleStart, _scaleEnd, _ease) }

void PopupAnimation::Apply(Popup& popup, Tween& sequence) {
    // With an opening of 0.5 s and a range from 0.2 to 0.8, the step starts at 0.1 s and lasts 0.3
    // s. An empty or reversed range still gets 0.01 s.
    float start = popup.openDuration() * _durationRange.x;
    float length = popup.openDuration() * (_durationRange.y - _durationRange.x);
    std::optional<TweenStep> tween = GetTween(popup, std::max(length, 0.01f));
    if (!tween) return;
    if (start > 0)
        sequence.insert(start, std::move(*tween));
    else
        sequence.join(std::move(*tween));
}

std::optional<TweenStep> PopupAnimationBackground::GetTween(Popup& popup, float duration) {
    Ref<Backdrop> backdrop = Backdrop::Spawn(popup.object(), _color);
    if (_closeOnClick) backdrop->onClick.add(&popup, &Popup::Close);
    // The backdrop is an object of its own and has to follow the popup. A popup that is kept only
    // hides it, since its next opening restarts the old sequence and shows this backdrop again
    // through onOpenStart; otherwise it is destroyed.
    popup.onCloseEnd.add(&popup, [backdrop, kept = popup.deactiveOnClosed()] {
        if (!backdrop) return;
        if (kept)
            backdrop->object().setActive(false);
        else
            World::destroy(&backdrop->object());
    });
    popup.onOpenStart.add(&popup, [backdrop] {
        if (backdrop) backdrop->object().setActive(true);
    });
    return backdrop->FadeIn(duration);
}

std::optional<TweenStep> PopupAnimationFade::GetTween(Popup& popup, float duration) {
    popup.canvasGroup()->setAlpha(0);
    return fadeTo(popup.canvasGroup(), 1, duration);
}

std::optional<TweenStep> PopupAnimationScale::GetTween(Popup& popup, float duration) {
    Ref<SceneObject> target = _target ? _target : Ref<SceneObject>(&popup.object());
    target->setLocalScale(vec3(_scaleStart));
    return scaleTo(target, _scaleEnd, duration).ease(_ease);
}
