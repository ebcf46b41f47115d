/*
 * Shows the price of one good and keeps its look in step with the wallet. Show sets what depends
 * on the good alone, the text and the icon; Refresh works out the rest, and runs again at each
 * change of a currency while the tag is enabled.
 */
#include "game/market/goods/PriceTag.h"

#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Shape.h"
#include "engine/ui/elements/Text.h"
#include "game/hub/lessons/HandHint.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/hub/wallet/FactoryCurrency.h"
#include "game/market/goods/SavedUp.h"

DESCRIBE(PriceTag) {
    NEEDED(_icon, _txtCost)
    FIELDS(_style, _styleTooDear, _payable, _stylePayable, _button, _pulsing, _pulseScale, _saved, _hand)
}

void PriceTag::Show(const Ref<Good>& good) {
    _good = good;
    const bool isVideo = good->PaidWith() == UnlockType::Ads;
    const auto currency = good->Currency();
    _txtCost->setText(isVideo ? "Watch" : good->Cost.Text());
    _icon->setSprite(isVideo    ? Sprite{"video"}
                     : currency ? FactoryCurrency::GetInfo(*currency).ThumbnailSmall
                                : Sprite());
    if (_saved && currency) _saved->Show(*currency, good->CostConverted());
    Refresh();
}

// Changes that came while it was disabled were not heard, hence the Refresh after subscribing.
// Each subscription made here is undone in onDisable.
void PriceTag::onEnable() {
    for (CurrencyType type : CurrencyTypeHelper::All())
        Game::DataCurrency::Get(type).eventValueChanged.add(this, &PriceTag::Refresh);
    Refresh();
}
void PriceTag::onDisable() {
    for (CurrencyType type : CurrencyTypeHelper::All())
        Game::DataCurrency::Get(type).eventValueChanged.remove(this, &PriceTag::Refresh);
    if (_hand) _hand->ShowWhile(false);
    Pulse(false);
}

void PriceTag::Refresh() {
    // onEnable may come before the first Show, when there is no good yet.
    if (!_good) return;
    const bool isTooDear = _good->PaidWith() == UnlockType::Coin && !_good->CanAfford();
    if (_button) _button->setCandy(_good->PaidWith() == UnlockType::Ads ? "grape" : isTooDear ? "stone" : "leaf");
    if (_saved) _saved->object().setActive(isTooDear);
    const bool isPayable = _good->IsWithinReach(), isNext = _good->IsWorthBuying();
    // Too dear comes first; the style for a good worth buying needs _payable too, as it is meant
    // to be read on that shape.
    _txtCost->setStyle(isTooDear ? _styleTooDear.name : isNext && _payable ? _stylePayable.name : _style.name);
    if (_payable) _payable->setEnabled(isNext);
    // Show also reaches tags that are not running, such as those of hidden entries; these neither
    // point a hand nor pulse.
    if (_hand) _hand->ShowWhile(running() && _good->IsBestToBuy());
    Pulse(running() && isPayable);
}

void PriceTag::Pulse(bool pulses) {
    // A pulse that is already as wanted goes on undisturbed, or each coin earned would start it
    // afresh.
    if (!_pulsing || pulses == _pulse.active()) return;
    _pulse.kill();
    // A killed pulse stops at any size between 1 and _pulseScale, and the next has to start from
    // 1.
    _pulsing->setLocalScale(vec3(1));
    if (pulses)
        _pulse = tween(scaleTo(_pulsing, _pulseScale, 0.5f).ease(Ease::InOutSine).loops(-1, LoopKind::BackAndForth))
                     .unscaled()
                     .endWith(this);
}
