/*
 * Shows a thing on a stall and sells it for gems or a video. The first frame loads the model and
 * label, or clears the place when nothing is offered; OnOpened later fills the dialog, whose
 * confirm button leads to OnConfirm. That checks room, ownership and gems in turn, and hands the
 * reward over after the dialog has closed, or after the video. Rewards are built beforehand, so
 * that they can outlast the stall.
 */
#include "game/market/goods/OfferStall.h"

#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/Text.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/shared/ButtonAnswer.h"
#include "game/hub/shared/FactoryPrototype.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/market/goods/OfferDialog.h"

DESCRIBE(OfferStall) {
    NEEDED(_container, _txtName, _txtValue)
    FIELDS(_animated, _scale, _unlockType, _unlockCurrency, _enableRotate, _rotateDuration, _hoverAmplitude,
           _hoverSpeed)
    OPERATIONS(StartIdleAnimation, LoadCurrent, OnConfirm, OnRefuse, DisableModel)
    for (const char* name : {"_txtCoin", "_txtEnergy", "_txtRocket"}) d.also(name, "_txtValue");
    d.ignored("goCanvas", "standPoint"); // its label goes with it, and others stand behind it
}
DESCRIBE(FirstOffer) { NEEDED(_stall) }

void OfferStall::onFirstFrame() {
    if (!IsOffered()) return DisableModel();
    if (_enableRotate) StartIdleAnimation();
    // Listens before loading, so that PlaceModel gets the first model too.
    _model.onLoaded.add(this, &OfferStall::PlaceModel);
    LoadCurrent();
}
void OfferStall::Load(const Showpiece& thing, std::string_view value) {
    _txtName->setText(thing.Name);
    _txtValue->setText(value);
    _model.show(thing.Model, _container);
}
void OfferStall::PlaceModel(Ref<SceneObject> model) {
    model->setLocalPosition(vec3(0));
    model->setLocalRotation(noRotation);
    model->setLocalScale(vec3(_scale));
}

void OfferStall::DisableModel() {
    _model.clear();
    for (const Ref<Text>& text : {_txtName, _txtValue}) text->object().setActive(false);
}

void OfferStall::StartIdleAnimation() {
    if (!_animated) return;
    const vec3 turned = _animated->localEuler() + vec3(0, 360, 0);
    // With an amplitude of 0.05 and a speed of 2 it rises 5 cm in half a second, and takes as long
    // to sink back.
    const float top = _animated->localPosition().y + _hoverAmplitude;
    tween(rotateTo(_animated, turned, _rotateDuration, TurnKind::Full).ease(Ease::Linear).loops(-1)).endWith(this);
    tween(moveAxisTo(_animated, Axis::Y, top, 1 / _hoverSpeed).ease(Ease::InOutSine).loops(-1, LoopKind::BackAndForth))
        .endWith(this);
}

double OfferStall::UnlockCurrencyCost() const { return _unlockCurrency.Number(); }
bool OfferStall::IsWithinReach() const {
    return IsUnlockCurrency() && !IsOwned() && !IsWorse() &&
           Game::DataCurrency::Get(CurrencyType::Gem).value() >= UnlockCurrencyCost();
}

void OfferStall::OnOpened(PopupPart& popup) {
    // The dialog stays open on confirm, since OnConfirm decides whether and when it closes.
    const bool isForGems = IsUnlockCurrency();
    _dialog = popup.get<OfferDialog>();
    _dialog->Construct({.Description = format(isForGems ? " to get this {0}?" : "Watch Ad to get this {0}?", Noun()),
                        .OnConfirm =
                            [self = Ref<OfferStall>(this)] {
                                if (self) self->OnConfirm();
                            },
                        .StaysOpen = true,
                        .IsAds = !isForGems,
                        .IsAdvised = !IsWorse(),
                        .UseCurrency = isForGems,
                        .CurrenyValue = _unlockCurrency.Text()},
                       Thing());
}

void OfferStall::OnConfirm() {
    if (!CanReceive()) return;
    const bool isFree = IsOwned();
    // An owned thing costs 0, so the check below passes even with no gems.
    const double price = isFree ? 0 : UnlockCurrencyCost();
    if (IsUnlockCurrency() && Game::DataCurrency::Get(CurrencyType::Gem).value() < price) {
        FactoryPrototype::CreateMoreGem();
        return;
    }
    if (IsUnlockCurrency()) ButtonAnswer::Bought(_dialog->object());
    const bool forVideo = !IsUnlockCurrency() && !isFree;
    if (forVideo && StaysForVideo()) {
        // The dialog closes only after the reward, so a video left early keeps the offer open.
        auto give = [dialog = _dialog, reward = Reward()] {
            reward();
            if (dialog) dialog->CloseForGood();
        };
        return AdsHelper::WatchFor(give, VideoPlace());
    }
    constexpr const char* promise = "stall";
    // Reward and place are taken now, because the closure runs when the dialog has gone. Closing
    // starts before the payment below, so the dialog doesn't redraw the price as too dear.
    _dialog->Close([forVideo, reward = Reward(), place = VideoPlace()] {
        if (forVideo) return AdsHelper::WatchFor(reward, place);
        // Clears the debt noted below: for a price of 50, 50 is owed until the dialog has gone,
        // then 0, and the reward follows.
        Game::DataCurrency::owe(promise, CurrencyType::Gem, 0);
        reward();
    });
    if (forVideo || isFree) return;
    // He pays now. If the game ends before the dialog has gone, and he has got nothing, he finds his gems again.
    Game::DataCurrency::pay(CurrencyType::Gem, price);
    Game::DataCurrency::owe(promise, CurrencyType::Gem, price);
}
