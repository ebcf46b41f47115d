#include "game/market/goods/GoodsWatch.h"

#include "game/hub/wallet/DataCurrency.h"
#include "game/market/goods/GoodsList.h"

DESCRIBE(GoodsWatch) { NEEDED(_goods) }

void GoodsWatch::onCreate() {
    Game::DataCurrency::Get(CurrencyType::Coin).eventValueChanged.add(this, &Self::LookAgain);
    _goods->Owned().Current().eventValueChanged.add(this, &Self::LookAgain);
}

// A frame after the news: prices are paid before what they buy is owned.
void GoodsWatch::onFrame() {
    if (std::exchange(_isOld, false)) Look();
}
