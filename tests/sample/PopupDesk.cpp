#include "tests/sample/PopupDesk.h"

#include "engine/base/Clock.h"
#include "game/core/ui/UINotificationText.h"

DESCRIBE(Toaster) { OPERATIONS(say) }
void Toaster::say(std::string text) { UINotificationText::Push(text); }

DESCRIBE(PausesGame) {}
void PausesGame::onEnable() { gameClock.timeScale = 0; }
void PausesGame::onDisable() { gameClock.timeScale = 1; }
