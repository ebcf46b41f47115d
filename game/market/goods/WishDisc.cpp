#include "game/market/goods/WishDisc.h"

#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Shape.h"
#include "engine/ui/kit/Motion.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/market/goods/Good.h"
#include "game/market/goods/GoodsList.h"

DESCRIBE(WishDisc) { NEEDED(_whole, _after, _filling, _picture, _hop) }

void WishDisc::onFrame() {
    GoodsWatch::onFrame();
    _whole->setActive(_next && !_after->active());
}

void WishDisc::Look() {
    _next = _goods->NextToBuy();
    if (!_next) return;
    _picture->setSprite(_next->Thumbnail);
    const double part = Game::DataCurrency::Get(CurrencyType::Coin).value() / std::max(1.0, _next->CostConverted());
    _filling->object().setActive(part > 0);
    _filling->setFillAmount(float(std::min(part, 1.0)));
    _hop->setEnabled(_next->CanAfford());
}
