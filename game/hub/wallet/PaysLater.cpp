#include "game/hub/wallet/PaysLater.h"

#include "game/hub/wallet/DataCurrency.h"

DESCRIBE(PaysLater) {}

// Who comes back is paid in the usual way, and gives back what he was advanced.
void PaysLater::onPause(bool paused) { Advance(paused ? Owed() : 0); }
void PaysLater::onDestroy() { Advance(Owed()); }

void PaysLater::Advance(double coins) {
    const double more = coins - std::exchange(_advanced, coins);
    if (more != 0) Game::DataCurrency::earn(CurrencyType::Coin, more);
}
