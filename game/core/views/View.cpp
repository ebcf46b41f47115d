/*
 * Opens, closes, hides and shows a view by playing one tween sequence forwards or backwards.
 * ProcessOpen and ProcessClose are coroutines that tell the start event, turn input off, wait for
 * the duration and tell the end event. Each run takes a new number from _routine; a higher number
 * ends the wait of the older run, which then leaves the state flags to the newer one. Block and
 * Reveal switch input, and with _hideOnBlock also hide and show the view.
 */
#include "game/core/views/View.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/ui/Groups.h"
#include "engine/ui/UiTweens.h"
#include "game/core/audio/AudioConfig.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/widgets/Backdrop.h"

namespace UI {

DESCRIBE(View) {
    FIELDS(_openDuration, _closeDuration, _hideOnBlock, _sfxOpen, _extras, _transitionEntities, onOpenStart, onOpenEnd,
           onCloseStart, onCloseEnd, onShowStart, onShowEnd, onHideStart, onHideEnd)
    OPERATIONS(IsOpening, IsClosing, interactable, Reveal, Block, GetTransitionEntities)
    d.operation("Open", static_cast<void (View::*)()>(&View::Open));
    // The cast picks the overload without parameters.
    d.operation("Close", static_cast<void (View::*)()>(&View::Close));
}

// What listeners break must not keep a view from opening or closing.
static void tell(const SceneEvent& event, const char* problem) {
    try {
        event();
    } catch (const std::exception& e) {
        logWarning(format("[View] {}: {}", problem, e.what()));
    }
}

Ref<CanvasGroup> View::canvasGroup() const {
    // Fetched on first use, so input can be set and the fade built at any time before or after an
    // opening.
    if (!_canvasGroup) _canvasGroup = ownCanvasGroup(object());
    return _canvasGroup;
}
bool View::interactable() const { return canvasGroup()->interactable(); }
void View::setInteractable(bool interactable) { canvasGroup()->setInteractable(interactable); }
void View::onDestroy() {
    _sequence.kill();
    Assets::release(_asset);
}
void View::GetTransitionEntities() { _transitionEntities = object().getAllBelow<ViewTransitionEntity>(true); }

// Written for an opening of one second; its speed makes it as long as it is to be.
void View::BuildSequence() {
    // The sequence is built once and used again by later openings and closes while it is active.
    if (_sequence.active()) return;
    AudioManager::Play(_sfxOpen, false);
    _sequence = sequence().unscaled().keep();
    // With nothing else to animate, the view just fades in; the minimum keeps the tween from
    // having no length.
    if (_extras.empty() && _transitionEntities.empty())
        _sequence.append(fadeTo(canvasGroup(), 1, std::max(_openDuration, 0.01f)));
    for (Owned<ViewExtra>& extra : _extras)
        if (extra) extra->Apply(*this, _sequence);
    for (const Ref<ViewTransitionEntity>& entity : _transitionEntities)
        if (entity) entity->Apply(_sequence);
}

// Until the time is over, or another opening or close takes its place.
ConditionWait View::Wait(float duration, int routine) {
    // Counts unscaled time, as the sequence does, so both go on when the game's time is slowed.
    // From 12 with a duration of 0.3 it ends at 12.3, or sooner when _routine changes.
    return until([this, routine, end = gameClock.unscaledTime + duration] {
        return gameClock.unscaledTime >= end || _routine != routine;
    });
}

Task<> View::ProcessOpen(bool isShow, std::function<void()> onComplete) {
    _isOpening = true;
    _isClosing = false;
    int routine = ++_routine;
    BuildSequence();
    tell(isShow ? onShowStart : onOpenStart, "Unexpected error during open");
    object().setActive(true);
    setInteractable(false);
    // Puts everything in its open state, which is all that a duration of zero needs; otherwise
    // restart() goes back to the beginning.
    _sequence.complete();
    if (_openDuration > 0) {
        _sequence.speed(1 / _openDuration);
        _sequence.restart();
        co_await Wait(_openDuration, routine);
    }
    // A newer run may own the flag by now. The end event and onComplete are still called, so the
    // caller hears of it either way.
    if (routine == _routine) _isOpening = false;
    setInteractable(!_isBlocked);
    tell(isShow ? onShowEnd : onOpenEnd, "Post-open callback failed");
    if (onComplete) onComplete();
}

Task<> View::ProcessClose(bool isHiding, std::function<void()> onComplete) {
    // A close during a close starts nothing and only calls onComplete.
    if (!_isClosing) {
        _isOpening = false;
        _isClosing = true;
        int routine = ++_routine;
        BuildSequence();
        // A close runs the opening backwards, so it must start from the end, even if the opening
        // was cut short.
        _sequence.goTo(_sequence.length());
        tell(isHiding ? onHideStart : onCloseStart, "Unexpected error during close");
        setInteractable(false);
        if (_closeDuration > 0) {
            _sequence.speed(1 / _closeDuration);
            _sequence.backwards();
            co_await Wait(_closeDuration, routine);
        } else
            _sequence.rewind();
        tell(isHiding ? onHideEnd : onCloseEnd, "Post-close callback failed");
        // If an opening took over during the wait, switching the object off here would hide the
        // view that is just coming.
        if (routine == _routine) {
            _isClosing = false;
            if (isHiding) object().setActive(false);
        }
    }
    if (onComplete) onComplete();
}

void View::Block() {
    // Remembered apart from the input itself, so an opening still under way does not turn input on
    // when it ends.
    _isBlocked = true;
    setInteractable(false);
    if (_hideOnBlock) ProcessClose(true, {}).forget();
}
void View::Reveal() {
    // Cleared before ProcessOpen, which reads it at its end to decide about input.
    _isBlocked = false;
    setInteractable(true);
    if (_hideOnBlock) ProcessOpen(true, {}).forget();
}

} // namespace UI
