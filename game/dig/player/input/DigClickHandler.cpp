/*
 * Tells a tap from a hold or a drag: the press notes finger, time and frame, and the release
 * weighs them against the limits before digAction runs.
 */
#include "game/dig/player/input/DigClickHandler.h"

#include "engine/base/Clock.h"

DESCRIBE(DigClickHandler) {
    FIELDS(maxClickDuration, maxClickDistance)
    OPERATIONS(ClearDigActions, SetMaxClickDuration, SetMaxClickDistance)
}

void DigClickHandler::onPointerDown(const PointerEvent& event) {
    if (pointerId != -1) return;
    pointerId = event.pointer;
    pointerDownTime = gameClock.unscaledTime;
    pointerDownFrame = gameClock.frame;
    pressAction();
}

void DigClickHandler::onPointerUp(const PointerEvent& event) {
    if (event.pointer != pointerId) return;
    // Freed before the checks, so that the next press is followed even when this one was no tap.
    pointerId = -1;
    // Between two frames no finger rests, however long they take.
    const bool isShort =
        gameClock.frame - pointerDownFrame <= 1 || gameClock.unscaledTime - pointerDownTime <= maxClickDuration;
    // Compares just the two ends of the way: a finger that wanders off and comes back still taps.
    const bool isStill = glm::distance(event.position, event.pressPosition) <= maxClickDistance;
    if (isShort && isStill && !event.cancelled) digAction();
}
