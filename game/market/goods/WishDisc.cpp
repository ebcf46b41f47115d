/*
 * Look() settles what is wished for and how far the coins reach; the wish it keeps then decides in
 * each frame whether the disc is seen at all.
 */
#include "game/market/goods/WishDisc.h"

#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Shape.h"
#include "engine/ui/kit/Motion.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/market/goods/Good.h"
#include "game/market/goods/GoodsList.h"

DESCRIBE(WishDisc) {
    NEEDED(_whole, _filling, _picture, _hop)
    FIELDS(_after)
}

void WishDisc::onFrame() {
    GoodsWatch::onFrame();
    _whole->setActive(_next && !(_after && _after->active()));
}

std::optional<WishDisc::Wish> WishDisc::NextOf(const GoodsList& goods) {
    const Ref<Good> next = goods.NextToBuy();
    return next ? std::optional<Wish>({next->Thumbnail, next->CostConverted()}) : std::nullopt;
}
double WishDisc::Coins() const { return Game::DataCurrency::Get(CurrencyType::Coin).value(); }

void WishDisc::Look() {
    _next = Next();
    if (!_next) return;
    _picture->setSprite(_next->picture);
    // A cost below 1 counts as 1, so nothing is divided by zero. 30 coins of 120 fill a quarter;
    // 300 give 2.5, which is capped for the filling but still lets it hop.
    const double part = Coins() / std::max(1.0, _next->cost);
    _filling->object().setActive(part > 0);
    _filling->setFillAmount(float(std::min(part, 1.0)));
    _hop->setEnabled(part >= 1);
}
