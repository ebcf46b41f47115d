/*
 * Runs one endless loop that looks once a second whether the interval has passed, and then checks
 * the connection with the view.
 */
#include "game/hub/connection/Internet_Checker.h"

#include "engine/base/Clock.h"
#include "game/core/net/InternetHelper.h"
#include "game/core/views/View.h"

DESCRIBE(Internet_Checker) { FIELDS(checkInterval) }

// Rests while the game is paused.
Task<> Internet_Checker::CheckLoop(Ref<Internet_Checker> self) {
    while (self) {
        if (gameClock.unscaledTime - self->_lastCheckTime >= self->checkInterval) {
            // Set before the check, so the interval counts from its start, however long the answer
            // takes.
            self->_lastCheckTime = gameClock.unscaledTime;
            co_await InternetHelper::CheckInternetWithView();
        }
        co_await seconds(1);
    }
}

void Internet_Checker::ForceCheckNow() {
    if (hasInstance()) InternetHelper::CheckInternetWithoutView().forget();
}
bool Internet_Checker::IsInternetPopupVisible() {
    return InternetHelper::InternetView && InternetHelper::InternetView->object().active();
}
