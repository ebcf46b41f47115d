/*
 * Passes messages and the internet check on to the game's helpers; the check runs on unawaited.
 * PausesGame stops game time while it is enabled.
 */
#include "tests/sample/PopupDesk.h"

#include "engine/base/Clock.h"
#include "game/core/net/InternetHelper.h"
#include "game/core/ui/UINotificationText.h"

DESCRIBE(PopupDesk) { OPERATIONS(say, checkInternet) }
void PopupDesk::say(std::string text) { UINotificationText::Push(text); }
void PopupDesk::checkInternet() { InternetHelper::CheckInternetWithView().forget(); }

DESCRIBE(PausesGame) {}
void PausesGame::onEnable() { gameClock.timeScale = 0; }
void PausesGame::onDisable() { gameClock.timeScale = 1; }
