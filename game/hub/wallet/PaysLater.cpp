#include "game/hub/wallet/PaysLater.h"

#include "game/hub/wallet/DataCurrency.h"

DESCRIBE(PaysLater) {}

// Who comes back goes on, and is paid in the usual way.
void PaysLater::onPause(bool paused) { Remember(paused ? Owed() : 0); }
void PaysLater::onDestroy() {
    if (const double coins = Owed(); coins > 0) Game::DataCurrency::earn(CurrencyType::Coin, coins);
    Remember(0);
}
void PaysLater::Remember(double coins) const {
    Game::DataCurrency::owe(std::string(type().name), CurrencyType::Coin, coins);
}
