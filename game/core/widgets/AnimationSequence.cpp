/*
 * Builds a tween from the steps in content when it is first needed, and plays, pauses or ends it
 * as its object is switched on and off.
 */
#include "game/core/widgets/AnimationSequence.h"

#include "engine/ui/Rect.h"

DESCRIBE(AnimationSequenceStep) {}
DESCRIBE(AnimationSequence) {
    FIELDS(_steps, _isAutoKill, _actionOnEnable, _actionOnDisable, _loopCount, _loopType, _updateType,
           _isIndependentUpdate, _delay)
    OPERATIONS(InitSequence, Play, PlayForward, PlayBackwards, Pause, Restart)
}

void AnimationSequence::InitSequence() {
    if (_sequence.active()) return;
    _sequence = ::sequence();
    // The order counts: a step that changes a value leaves its target at the end value, and the
    // next one reads it there.
    for (auto& step : _steps) step->AddToSequence(*this, _sequence);
    _sequence.keep(!_isAutoKill).loops(_loopCount, _loopType).delay(_delay);
    _sequence.update(_updateType).unscaled(_isIndependentUpdate);
}
Tween AnimationSequence::sequence() {
    InitSequence();
    return _sequence;
}

void AnimationSequence::onEnable() {
    if (_actionOnEnable.empty()) return;
    InitSequence();
    // With Complete and Restart together, an auto-killed sequence would be gone before its
    // restart, so it is kept through the loop and the setting is put back afterwards.
    _sequence.keep(!_isAutoKill || _actionOnEnable.contains(ActionOnEnable::Restart)); // even when complete
    for (ActionOnEnable action : _actionOnEnable) {
        if (action == ActionOnEnable::Complete) _sequence.complete();
        if (action == ActionOnEnable::Restart) Restart();
        if (action == ActionOnEnable::PlayFoward) PlayForward();
        if (action == ActionOnEnable::PlayBackwards) PlayBackwards();
    }
    _sequence.keep(!_isAutoKill);
}
void AnimationSequence::onDisable() {
    if (_actionOnDisable.contains(ActionOnDisable::Pause)) Pause();
    // A killed sequence is no longer active, so the next InitSequence builds a new one.
    if (_actionOnDisable.contains(ActionOnDisable::Kill)) _sequence.kill();
}
