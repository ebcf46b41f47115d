/*
 * Shows a model and price for the next good to buy: a look picks the good, Show requests its
 * model, and Appear places it once loaded.
 */
#include "game/market/goods/NextGood.h"

#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/Text.h"
#include "game/market/goods/Good.h"
#include "game/market/goods/GoodsList.h"
#include "game/market/goods/SavedUp.h"

DESCRIBE(NextGood) { NEEDED(_place, _price, _txtCost) }

void NextGood::onCreate() {
    GoodsWatch::onCreate();
    _model.onLoaded.add(this, &NextGood::Appear);
    const vec3 turned = _place->localEuler() + vec3(0, 50, 0);
    tween(rotateTo(_place, turned, 1.8f).ease(Ease::InOutSine).loops(-1, LoopKind::BackAndForth)).endWith(this);
}

void NextGood::Appear(Ref<SceneObject> model) {
    model->setLocalPosition(vec3(0));
    // Starts at nothing, so the tween grows it to full size in half a second.
    model->setLocalScale(vec3(0));
    tween(scaleTo(model, 1, 0.5f).ease(Ease::OutBack));
}

// Who has everything sees what he uses.
void NextGood::Look() {
    const Ref<Good> next = _goods->NextToBuy();
    Show(next ? next : _goods->GetCurrent());
    _price->object().setActive(bool(next));
    if (!next) return;
    _txtCost->setText(next->Cost.Text());
    _price->Show(CurrencyType::Coin, next->CostConverted());
}
void NextGood::Show(const Ref<Good>& good) {
    // A look may come from coins alone, so the same good doesn't load its model again.
    if (good != std::exchange(_shown, good)) _model.show(lookOf(good), _place);
}
