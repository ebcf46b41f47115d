/*
 * Keeps a note in DataCurrency of the coins still owed, renewed when the sum has changed and some
 * seconds have passed, and at each pause. At the end the coins are paid and the note is cleared.
 */
#include "game/hub/wallet/PaysLater.h"

#include "engine/base/Clock.h"
#include "game/hub/wallet/DataCurrency.h"

DESCRIBE(PaysLater) {}

void PaysLater::Remember() {
    _remembered = Owed();
    _rememberedAt = realTime();
    Game::DataCurrency::owe(std::string(type().name), CurrencyType::Coin, _remembered);
}
void PaysLater::onAfterFrame() {
    constexpr double patience = 3; // seconds; a disk isn't for each metre
    if (std::abs(realTime() - _rememberedAt) > patience && Owed() != _remembered) Remember();
}
void PaysLater::onDestroy() {
    // Asks Owed() once more, as the last sum may be seconds old.
    Remember();
    if (_remembered > 0) Game::DataCurrency::earn(CurrencyType::Coin, _remembered);
    Game::DataCurrency::owe(std::string(type().name), CurrencyType::Coin, 0);
}
