#include "game/market/goods/GoodsWatch.h"

#include "game/hub/wallet/DataCurrency.h"
#include "game/market/goods/GoodsList.h"

DESCRIBE(GoodsWatch) { NEEDED(_goods) }

void GoodsWatch::onCreate() {
    auto change = [this] { _isOld = true; };
    Game::DataCurrency::Get(CurrencyType::Coin).eventValueChanged.add(this, change);
    _goods->Owned().Current().eventValueChanged.add(this, change);
}

// A frame after the news: prices are paid before what they buy is owned.
void GoodsWatch::onFrame() {
    if (std::exchange(_isOld, false)) Look();
}
