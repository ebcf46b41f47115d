/*
 * Brings a window in and takes it out again, with an event at the start and at the end of both.
 * Show and Hide hold the order of the steps, while the derived kinds only say where the window
 * stands: Place puts it there at once, and Move gives the tween that leads there. Each of the two
 * completes the other's sequence before its own begins, so they never pull at the window together.
 */
#include "game/toolkit/ui/PopupAnimator.h"

#include "engine/ui/Groups.h"
#include "engine/ui/Rect.h"
#include "engine/ui/UiTweens.h"

namespace Jorrin::JorrinFramework::UI {

DESCRIBE(PopupAnimator) {
    NEEDED(canvasGroup)
    FIELDS(animationDuration, showEase, hideEase, onShowStart, onShowFinished, onHideStart, onHideFinished)
    OPERATIONS(Show, Hide)
    d.ignored("canvasRect"); // the one around it
}
DESCRIBE(PopupScaleAnimator) { FIELDS(targetScale) }
DESCRIBE(PopupSlideAnimator) {
    NEEDED(canvasRect, rectTransform)
    FIELDS(targetPosition, slideDirection)
}

void PopupAnimator::onDestroy() {
    _showSequence.kill();
    _hideSequence.kill();
}

void PopupAnimator::Show(bool animate) {
    // Completing a hide runs FinishHiding, which sets _isHidden and switches the group off, so
    // this comes before the lines that undo both.
    _hideSequence.kill(true);
    _showSequence.kill();
    _isHidden = false;
    // This may call Disappear, which switches the group off, so it has to come before
    // setActive(true).
    BeforeShow();
    onShowStart();
    canvasGroup->object().setActive(true);
    canvasGroup->setInteractable(true);
    if (!animate) {
        canvasGroup->setAlpha(1);
        Place(true);
        return onShowFinished();
    }
    // Solid while it is large: a game that shines through looks like a mistake.
    _showSequence = sequence().append(Move(true).ease(showEase));
    _showSequence.join(fadeTo(canvasGroup, 1, animationDuration).ease(Ease::OutQuint));
    _showSequence.unscaled().onComplete([this] { onShowFinished(); });
}

void PopupAnimator::Hide(bool animate) {
    // _isHidden starts as false, so a window that was never shown still goes through its first
    // Hide with both events.
    if (_isHidden || _hideSequence.active()) return;
    _showSequence.kill(true);
    onHideStart();
    canvasGroup->setInteractable(false);
    if (!animate) return FinishHiding();
    _hideSequence = sequence().append(Move(false).ease(hideEase));
    // With a duration of 0.3 the move ends at 0.3 seconds, while the fade runs from 0.15 to 0.45
    // and so sets the end of the sequence.
    _hideSequence.insert(animationDuration * 0.5f, fadeTo(canvasGroup, 0, animationDuration).ease(Ease::InCubic));
    _hideSequence.unscaled().onComplete([this] { FinishHiding(); });
}

void PopupAnimator::FinishHiding() {
    Disappear();
    // Set before the event, so that a listener that calls Show at once does not have its false
    // overwritten.
    _isHidden = true;
    onHideFinished();
}

void PopupAnimator::Disappear() {
    canvasGroup->setAlpha(0);
    Place(false);
    canvasGroup->object().setActive(false);
}

void PopupScaleAnimator::Place(bool shown) { canvasGroup->object().setLocalScale(shown ? targetScale : _initialScale); }
TweenStep PopupScaleAnimator::Move(bool shown) {
    return scaleTo(&canvasGroup->object(), shown ? targetScale : _initialScale, animationDuration);
}

vec3 PopupSlideAnimator::PositionFor(bool shown) const {
    if (shown) return targetPosition;
    // In the order of Direction. For Bottom, a canvas 1080 high and a window 600 high, the hidden
    // place lies 1680 below the target.
    static constexpr vec3 ways[] = {{0, 1, 0}, {1, 0, 0}, {0, -1, 0}, {-1, 0, 0}};
    return targetPosition + ways[int(slideDirection)] * vec3(canvasRect->size() + rectTransform->size(), 0);
}
void PopupSlideAnimator::Place(bool shown) { rectTransform->object().setLocalPosition(PositionFor(shown)); }
TweenStep PopupSlideAnimator::Move(bool shown) {
    return moveTo(&rectTransform->object(), PositionFor(shown), animationDuration);
}

} // namespace Jorrin::JorrinFramework::UI
