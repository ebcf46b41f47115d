#include "game/bubblegum/chewing/ChewingInputGameLogic.h"

namespace Game::Pelodrin::Chewing {

DESCRIBE(ChewingInputGameLogic) { FIELDS(holdThreshold) }

void ChewingInputGameLogic::onCreate() { _chewingGumLogic = World::find<ChewingGumGameLogic>(); }

void ChewingInputGameLogic::onPointerDown(const PointerEvent&) {
    if (_fingers++) return;
    _chewingGumLogic->PerformSingleChew();
    _holdCoroutine = Hold().handle();
}

void ChewingInputGameLogic::onPointerUp(const PointerEvent&) {
    if (--_fingers) return;
    _holdCoroutine.stop();
    _chewingGumLogic->StopContinuousChew();
}

Task<> ChewingInputGameLogic::Hold() {
    co_await seconds(holdThreshold);
    _chewingGumLogic->StartContinuousChew();
}

} // namespace Game::Pelodrin::Chewing
