/*
 * Compares the player's cups with the price and sets mist, button, motions and hand to match, all
 * in Refresh. That runs when the price is given, when the lock is enabled and whenever the cups
 * change in between.
 */
#include "game/market/worlds/WorldLock.h"

#include "engine/ui/elements/Shape.h"
#include "engine/ui/kit/Motion.h"
#include "game/hub/lessons/HandHint.h"
#include "game/hub/wallet/DataCurrency.h"

DESCRIBE(WorldLock) {
    NEEDED(_mist, _button, _motions)
    FIELDS(_hint, _candy, _candyTooDear)
}

void WorldLock::onEnable() {
    Game::DataCurrency::Get(CurrencyType::Cup).eventValueChanged.add(this, &WorldLock::Refresh);
    // Changes of the cups went unheard while it was disabled, so it catches up here.
    Refresh();
}
void WorldLock::onDisable() {
    Game::DataCurrency::Get(CurrencyType::Cup).eventValueChanged.remove(this, &WorldLock::Refresh);
}

void WorldLock::Show(double cups) {
    _cups = cups;
    Refresh();
}

void WorldLock::Refresh() {
    const bool canPay = Game::DataCurrency::Get(CurrencyType::Cup).value() >= _cups;
    _mist->setActive(!canPay);
    _button->setCandy((canPay ? _candy : _candyTooDear).name);
    for (const Ref<Motion>& motion : _motions) motion->setEnabled(canPay);
    if (_hint) _hint->ShowWhile(canPay);
}
