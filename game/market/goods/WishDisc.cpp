#include "game/market/goods/WishDisc.h"

#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Shape.h"
#include "engine/ui/kit/Motion.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/market/goods/Good.h"
#include "game/market/goods/GoodsList.h"

DESCRIBE(WishDisc) { NEEDED(_goods, _whole, _after, _filling, _picture, _hop) }

void WishDisc::onFrame() {
    const Ref<Good> next = _after->active() ? nullptr : _goods->NextToBuy();
    _whole->setActive(bool(next));
    if (!next) return;
    const double coins = Game::DataCurrency::Get(CurrencyType::Coin).value();
    _picture->setSprite(next->Thumbnail);
    const double part = std::min(1.0, coins / std::max(1.0, next->CostConverted()));
    _filling->object().setActive(part > 0);
    _filling->setFillAmount(float(part));
    _hop->setEnabled(next->CanAfford());
}
