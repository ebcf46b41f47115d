/*
 * Shows a customer on the stage of a live picture. If he has a hand joint, a chosen good is loaded
 * into it; if not, he is hidden until onFrame() finds the good's model ready and puts it on him.
 * Both ways end in Try(), which also runs on a tap and after each pause.
 */
#include "game/market/goods/FittingRoom.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/render/world/JointAnchor.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/LivePicture.h"
#include "game/core/impact/Squash.h"
#include "game/hub/shared/ModelOf.h"
#include "game/market/goods/Good.h"
#include "game/market/goods/GoodsList.h"

DESCRIBE(FittingRoom) {
    NEEDED(_picture, _customer, _trial)
    FIELDS(_skins, _still)
}

void FittingRoom::onCreate() {
    const Ref<SceneObject> customer = World::instantiate(_customer, _picture->stage());
    customer->setLayerBelow(_picture->stage()->layer());
    // He stays hidden until onFrame() finds _model ready, also when he only holds things.
    customer->setActive(false);
    _figure = customer->get<Animator>();
    if (const Ref<JointAnchor> hand = customer->getBelow<JointAnchor>(true)) _hand = &hand->object();
    _model = _skins ? ModelOf(lookOf(_skins->GetCurrent())) : customer->get<ModelRenderer>()->model();
    _held.onLoaded.add(this, [this](const Ref<SceneObject>& held) {
        held->setLayerBelow(_hand->layer());
        if (const Ref<Animator> wings = held->get<Animator>()) wings->setBool("IsBeating", true);
        held->setLocalScale(vec3(0.3f));
        tween(scaleTo(held, 1, 0.35f).ease(Ease::OutBack)).unscaled();
        Try();
    });
}

void FittingRoom::Show(const Good& chosen) {
    // Choosing the same good again neither loads it nor hides him a second time.
    if (std::exchange(_good, chosen.ID) == chosen.ID) return;
    if (_hand) return _held.show(chosen.AssetReference, _hand);
    _model = ModelOf(chosen.AssetReference);
    _figure->object().setActive(false);
    if (_still) _still->setActive(true);
}

void FittingRoom::onFrame() {
    const Ref<SceneObject> customer = &_figure->object();
    if (!customer->active() && ModelRenderer::expect(_model)) {
        customer->setActive(true);
        customer->get<ModelRenderer>()->setModel(_model);
        // The figure is bound again between the change of model and Try(), which plays an
        // animation on it.
        _figure->rebind();
        if (_still) _still->setActive(false);
        Try();
    }
    // Unscaled time keeps him moving while the game's time is slowed or stopped.
    _toTry -= gameClock.unscaledDeltaTime;
    if (_toTry < 0) Try();
}

void FittingRoom::Try() {
    constexpr float pause = 3.2f; // seconds
    // Set on every call, so a tap one second after a trial puts the next one 3.2 seconds after the
    // tap.
    _toTry = pause;
    if (!_figure->object().active()) return;
    _figure->fadeTo(_trial, 0.1f);
    Squash::hit(_figure->object(), 0.12f, 4.5f, 0.1f);
}
