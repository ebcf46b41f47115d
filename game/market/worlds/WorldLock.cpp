#include "game/market/worlds/WorldLock.h"

#include "game/hub/wallet/DataCurrency.h"

DESCRIBE(WorldLock) {
    NEEDED(_mist, _txtCup, _pulse)
    FIELDS(_style, _styleTooDear)
}

void WorldLock::onEnable() {
    Game::DataCurrency::Get(CurrencyType::Cup).eventValueChanged.add(this, &WorldLock::Refresh);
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
    _txtCup->setStyle(canPay ? _style.name : _styleTooDear.name);
    _pulse->setEnabled(canPay);
}
