/*
 * Merges pointer events on its own object and presses of an optional touch field, polled each
 * frame, into one count of fingers. Only the first press chews and starts the hold timer; only the
 * last release stops the timer and the repeated chewing.
 */
#include "game/bubblegum/chewing/ChewingInputGameLogic.h"

#include "game/core/widgets/FixedTouchField.h"

namespace Game::Pelodrin::Chewing {

DESCRIBE(ChewingInputGameLogic) {
    FIELDS(touchField, holdThreshold)
    d.ignored("debugInput"); // lines in the log
}

void ChewingInputGameLogic::onCreate() { _chewingGumLogic = World::find<ChewingGumGameLogic>(); }

void ChewingInputGameLogic::onFrame() {
    const bool isPressed = touchField && touchField->NumPressed() > 0;
    // However many fingers rest on the field, it adds just one to the count.
    if (std::exchange(_isFieldPressed, isPressed) != isPressed) isPressed ? Press() : Release();
}

void ChewingInputGameLogic::Press() {
    if (_fingers++) return;
    _chewingGumLogic->PerformSingleChew();
    _holdCoroutine = Hold().handle();
}

void ChewingInputGameLogic::Release() {
    if (--_fingers) return;
    _holdCoroutine.stop();
    _chewingGumLogic->StopContinuousChew();
}

Task<> ChewingInputGameLogic::Hold() {
    co_await seconds(holdThreshold);
    _chewingGumLogic->StartContinuousChew();
}

} // namespace Game::Pelodrin::Chewing
