/*
 * Fills a slider with the share of a price that has been saved, and lets the thing hop while the
 * price is covered. The share comes from the wallet through Refresh, or directly from a caller of
 * ShowPart.
 */
#include "game/market/goods/SavedUp.h"

#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Slider.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/market/goods/CoinSource.h"

DESCRIBE(CoinSource) { NEEDED(_picture) }
DESCRIBE(SavedUp) { FIELDS(_thing, _goSource, _source) }

void SavedUp::onCreate() {
    // Taken before the first hop, since a hop moves the thing away from where it rests.
    if (_thing) _ground = _thing->localPosition();
    for (CurrencyType type : CurrencyTypeHelper::All())
        Game::DataCurrency::Get(type).eventValueChanged.add(this, &SavedUp::Refresh);
}

void SavedUp::onEnable() {
    ShowSource();
    Refresh();
}

void SavedUp::Show(CurrencyType currency, double cost) {
    _currency = currency;
    _cost = cost;
    ShowSource();
    Refresh();
}
void SavedUp::ShowSource() {
    if (!_goSource) return;
    const Ref<CoinSource> source = World::running<CoinSource>();
    _goSource->setActive(source && _currency == CurrencyType::Coin);
    if (source) _source->setSprite(source->Picture());
}

void SavedUp::Refresh() {
    // Until a cost is known there is nothing to divide by. With 30 in the wallet and a cost of 40
    // the part is 0.75.
    if (_cost > 0) ShowPart(Game::DataCurrency::Get(_currency).value() / _cost);
}
void SavedUp::ShowPart(double saved) {
    get<Slider>()->setValue(float(std::min(saved, 1.0)));
    // Hops that already match the part are left alone, so that more coins don't restart them.
    if (!_thing || (saved >= 1) == _hops.active()) return;
    _hops.kill();
    _thing->setLocalPosition(_ground);
    if (saved < 1) return;
    constexpr float high = 0.2f, seconds = 0.7f, pause = 1.3f;
    _hops = sequence().append(jumpTo(_thing, _ground, high, 2, seconds)).interval(pause).loops(-1).endWith(this);
}
