/*
 * Runs a wheel whose result is settled before it moves. A spin from the purse or a watched video
 * leads to RotateWheel, which draws a slice, leaves it with the purse, locks the popup and starts
 * the tween. Turn then only shows the way there, and at the end the buttons return and GivePrize
 * takes the slice back from the purse to celebrate it. Items and slices share one index
 * throughout, so both lists have to keep their order.
 */
#include "game/market/rewards/LuckyWheel.h"

#include "engine/base/Format.h"
#include "engine/base/StaticBus.h"
#include "engine/scene/Template.h"
#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Shape.h"
#include "engine/ui/elements/Text.h"
#include "game/core/app/AppChance.h"
#include "game/core/audio/AudioConfig.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/impact/Impact.h"
#include "game/core/popups/Popup.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/ads/AdsButtons.h"
#include "game/hub/egg/GachaEvents.h"
#include "game/hub/shared/ButtonAnswer.h"
#include "game/hub/shared/FactoryPrototype.h"
#include "game/hub/shared/GameConstants.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/market/goods/RewardLeap.h"
#include "game/market/goods/SavedUp.h"
#include "game/market/rewards/SpinPurse.h"

DESCRIBE(LuckyWheelItem) {
    NEEDED(_thumbnail, _amountText)
    OPERATIONS(UpdateGUI)
    d.ignored("root", "maxSize"); // pictures fit by themselves
}
DESCRIBE(WheelChecker) {
    NEEDED(_root)
    OPERATIONS(CheckAvaiable)
}
DESCRIBE(LuckyWheel) {
    NEEDED(_rotatePivot, _pointer, _goButton, _btnSpin, _txtSpinLeft, _buttonAdsReward, _btnBuyGem, _txtBuyGemCost,
           _txtBuyAmount, _buttonClose, _won, _leap, _place, _goTurning, _saved)
    FIELDS(_items, _btnTrans, _scaleDuration, _scaleDelay, _scaleEase, _rotateDuration, _numRound, _testIndex,
           _rotateCurve, _shakePointer, tolerance, _shakeAngle, _pointerShakeDuration, _pointerShakeEase, _sfxPeg)
    OPERATIONS(Init, UpdateGUI, Spin, RotateWheel, HandleReward, Close, OnOpenEnd, OnSpinCompleted,
               SetButtonInteractable, LoadItems, ButtonSpin_OnClick, ButtonBuyGem_OnClick)
}

// Needs the slice from Construct. Items beyond the last slice never get one, so this must not be
// called on them.
void LuckyWheelItem::UpdateGUI() {
    _thumbnail->setSprite(_config->Thumbnail());
    _amountText->setText(_config->Desc());
}
SceneObject& LuckyWheelItem::ThumbnailTrans() const { return _thumbnail->object(); }

// Looks once at the start and again after each hatched egg. A class whose IsAvailable depends on
// anything else has to call CheckAvaiable itself when that changes.
void WheelChecker::onFirstFrame() {
    CheckAvaiable();
    StaticBus<Event_Gacha_Hatched>::Subscribe(this, [this](Event_Gacha_Hatched&) { CheckAvaiable(); });
}

void LuckyWheel::onCreate() {
    RewardPopup::onCreate();
    // Kept before any shake, as Tick returns the pointer to it.
    _pointerAtRest = _pointer->localRotation();
    // Hidden by size until OnOpenEnd lets them grow.
    for (const Ref<SceneObject>& button : _btnTrans) button->setLocalScale(vec3(0));
    Popup()->onOpenEnd.add(this, &LuckyWheel::OnOpenEnd);
    _btnSpin->_onClick.add(this, &LuckyWheel::ButtonSpin_OnClick);
    _btnBuyGem->_onClick.add(this, &LuckyWheel::ButtonBuyGem_OnClick);
    _buttonAdsReward->eventReward.add(this, &LuckyWheel::HandleReward);
    // Who has closed the wheel by the end of the video finds the spin in the purse.
    _buttonAdsReward->LateReward = [this] { return [purse = &Purse()] { purse->Add(1); }; };
    // Spins and gems both decide what the buttons show, so a change of either one refreshes them.
    Purse().SpinCount().eventValueChanged.add(this, &LuckyWheel::UpdateGUI);
    Game::DataCurrency::Get(CurrencyType::Gem).eventValueChanged.add(this, &LuckyWheel::UpdateGUI);
    Init();
}
void LuckyWheel::LoadItems() { _items = _rotatePivot->getAllBelow<LuckyWheelItem>(); }
void LuckyWheel::Init() {
    // Items set in the template win; only an empty list is filled from what lies below the pivot.
    if (_items.empty()) LoadItems();
    _configs = Purse().Table().Get();
    // With 8 items and 10 slices the last 2 slices drop out, and neither the draw nor the display
    // sees them. With fewer slices than items, the items left over stay as they are.
    _configs.resize(std::min(_items.size(), _configs.size())); // nobody wins what isn't on it
    for (size_t i = 0; i < _configs.size(); i++) _items[i]->Construct(_configs[i]);
    UpdateGUI();
}
void LuckyWheel::OnOpenEnd() {
    // With the default times the third button waits 0.15 * 2 = 0.3 seconds and has its full size
    // after 0.6.
    for (size_t i = 0; i < _btnTrans.size(); i++)
        tween(scaleTo(_btnTrans[i], 1, _scaleDuration).ease(_scaleEase).delay(_scaleDelay * float(i)))
            .unscaled()
            .endWith(this);
}
void LuckyWheel::Close() { Popup()->Close(); }

void LuckyWheel::UpdateGUI() {
    const int spins = Purse().SpinCount().value();
    const WheelTable& table = Purse().Table();
    _btnSpin->object().setActive(spins > 0);
    _txtSpinLeft->setText(format("{0}", spins));
    _txtBuyAmount->setText(format("{0}", table.SpinCount()));
    _txtBuyGemCost->setText(table.GemCost());
    const bool canPay = Game::DataCurrency::Get(CurrencyType::Gem).value() >= table.GemCostConverted();
    _btnBuyGem->get<Shape>()->setCandy(canPay ? "sky" : "stone"); // a press still leads to gems
    _saved->Show(CurrencyType::Gem, table.GemCostConverted());
    _saved->object().setActive(!canPay);
}

// Not while it turns already, or is about to go.
bool LuckyWheel::CanTurn() const { return CanClose() && !_configs.empty(); }
void LuckyWheel::ButtonSpin_OnClick() {
    // The order matters: UseSpin is asked only when the wheel can turn, so a press at the wrong
    // moment costs no spin.
    if (CanTurn() && Purse().UseSpin()) Spin();
}
void LuckyWheel::HandleReward(bool isWatched) {
    if (!isWatched) return;
    // A watched video is never wasted: if the wheel can't turn now, its spin goes to the purse.
    if (CanTurn())
        Spin();
    else
        Purse().Add(1);
}
void LuckyWheel::ButtonBuyGem_OnClick() {
    const WheelTable& table = Purse().Table();
    // A failed payment leads to the offer of gems and adds no spins.
    if (!Game::DataCurrency::pay(CurrencyType::Gem, table.GemCostConverted())) {
        FactoryPrototype::CreateMoreGem();
        return;
    }
    Purse().Add(table.SpinCount());
    ButtonAnswer::Bought(_btnBuyGem->object());
    UINotificationText::Push(format(GameConstants::MsgReceivedSpinsByGem, table.SpinCount()));
}

void LuckyWheel::RotateWheel(bool randomize) {
    if (!CanTurn()) return;
    std::vector<float> probabilities;
    // One entry for each slice that is left after Init, so the index drawn fits _configs and
    // _items alike.
    for (const Ref<WheelSlice>& slice : _configs) probabilities.push_back(slice->Probablity);
    const int won = randomize ? UtilsApp::RandomWithProbably(probabilities) : _testIndex;
    // The purse knows the prize before the wheel starts to move; GivePrize fetches it from there
    // and not from the angle.
    Purse().Win(won);
    // The present angle goes in, so the turn can set out from where the last one stopped.
    _turn = {_rotatePivot->localEuler().z, won, int(_configs.size()), _numRound};
    _pegs = WheelTurn::PegsPassed(_turn.At(0), tolerance);
    SetButtonInteractable(false);
    // The last prize may still be seen over the wheel.
    if (_prize) World::destroy(_prize);
    // Progress runs from 0 to 1 and the curve shapes its speed; Turn makes an angle of it.
    tween(numberTo(this, 0, 1, _rotateDuration, [this](float progress) { Turn(progress); }).ease(_rotateCurve))
        .unscaled()
        .onComplete([this] {
            // Unlocks the popup before GivePrize, which closes it at once if a pet was won.
            OnSpinCompleted();
            GivePrize();
        })
        .endWith(this);
}
void LuckyWheel::Turn(float progress) {
    const float angle = _turn.At(progress);
    _rotatePivot->setLocalEuler({0, 0, angle});
    if (std::exchange(_pegs, WheelTurn::PegsPassed(angle, tolerance)) != _pegs) Tick();
}
void LuckyWheel::Tick() {
    AudioManager::Play(_sfxPeg, false);
    if (!_shakePointer) return;
    // Pegs can follow each other faster than one shake lasts. Ending the old shake and going back
    // to rest first keeps the pointer from drifting further with each peg.
    _tweenPointer.kill();
    _pointer->setLocalRotation(_pointerAtRest);
    _tweenPointer =
        tween(
            rotateTo(_pointer, {0, 0, -_shakeAngle}, _pointerShakeDuration, TurnKind::OwnAxes).ease(_pointerShakeEase))
            .unscaled()
            .onComplete([this] { _pointer->setLocalRotation(_pointerAtRest); })
            .endWith(this);
}

// Nobody leaves a wheel that turns: what it is going to give would be lost.
void LuckyWheel::SetButtonInteractable(bool on) {
    Popup()->setIsLocked(!on);
    _buttonClose->setInteractable(on);
    _goButton->setActive(on);
    _goTurning->setActive(!on);
    UpdateGUI();
}
void LuckyWheel::GivePrize() {
    const Ref<WheelSlice> won = Purse().TakePrize();
    if (!won) return;
    // Init gave slice i to item i, so the place in _configs is also the item that shows the prize.
    const auto slice = std::ranges::find(_configs, won) - _configs.begin();
    SceneObject& prize = _items[size_t(slice)]->ThumbnailTrans();
    Impact::play(won->Worth() == Thumbnail_Type::Large ? "great_prize" : "prize", prize.position(), {.figure = &prize});
    World::instantiate(_won, _rotatePivot->parent());
    // Does nothing for a pet, as Fly returns without a currency.
    PostCurrencySpread(*won, prize.position());
    if (won->Pet) return CloseAndShow(won->Pet);
    // Only prizes other than pets get here; a pet has already left with the popup.
    _prize = World::instantiate(_leap, &object());
    _prize->get<RewardLeap>()->Show(won->Thumbnail(), won->Desc(), prize.position(), _place->position(),
                                    won->ShownSize());
}
