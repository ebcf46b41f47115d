#include "game/market/goods/NextGood.h"

#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/Slider.h"
#include "engine/ui/elements/Text.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/market/goods/Good.h"
#include "game/market/goods/GoodsList.h"

DESCRIBE(NextGood) { NEEDED(_goods, _place, _saved, _txtCost) }

void NextGood::onCreate() {
    _ground = _place->localPosition();
    Game::DataCurrency::Get(CurrencyType::Coin).eventValueChanged.add(this, &NextGood::Look);
    _goods->Owned().Current().eventValueChanged.add(this, &NextGood::Look);
    _model.onLoaded.add(this, &NextGood::Appear);
    const vec3 turned = _place->localEuler() + vec3(0, 50, 0);
    tween(rotateTo(_place, turned, 1.8f).ease(Ease::InOutSine).loops(-1, LoopKind::BackAndForth)).endWith(this);
}
void NextGood::Appear(Ref<SceneObject> model) {
    model->setLocalPosition(vec3(0));
    model->setLocalScale(vec3(0));
    tween(scaleTo(model, 1, 0.5f).ease(Ease::OutBack));
}

// A frame after the news: prices are paid before what they buy is owned. Who has everything sees what he uses.
void NextGood::onFrame() {
    if (!std::exchange(_isOld, false)) return;
    const Ref<Good> next = Find();
    Show(next ? next : _goods->GetCurrent());
    _saved->object().setActive(bool(next));
    Hop(next && next->CanAfford());
    if (!next) return;
    _txtCost->setText(next->Cost.Text());
    _saved->setValue(float(Game::DataCurrency::Get(CurrencyType::Coin).value() / next->CostConverted()));
}

Ref<Good> NextGood::Find() const {
    const auto isNext = [](const Ref<Good>& good) {
        return !good->IsUnlocked() && good->PaidWith() == UnlockType::Coin && good->IsViewNext() && !good->IsWorse();
    };
    const auto next = std::ranges::find_if(_goods->Configs(), isNext);
    return next == _goods->Configs().end() ? nullptr : *next;
}

void NextGood::Show(const Ref<Good>& good) {
    if (good != std::exchange(_shown, good)) _model.show(lookOf(good), _place);
}
void NextGood::Hop(bool hops) {
    if (hops == _hops.active()) return;
    _hops.kill();
    _place->setLocalPosition(_ground);
    if (hops) _hops = sequence().append(jumpTo(_place, _ground, 0.25f, 2, 0.7f)).interval(1.1f).loops(-1).endWith(this);
}
