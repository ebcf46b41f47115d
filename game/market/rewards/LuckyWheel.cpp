#include "game/market/rewards/LuckyWheel.h"

#include "engine/base/Format.h"
#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Text.h"
#include "game/core/app/AppChance.h"
#include "game/core/audio/AudioConfig.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/core/popups/Popup.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/ads/AdsButtons.h"
#include "game/hub/settings/VibrationManager.h"
#include "game/hub/shared/ButtonAnswer.h"
#include "game/hub/shared/FactoryPrototype.h"
#include "game/hub/shared/GameConstants.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/market/rewards/SpinPurse.h"

DESCRIBE(LuckyWheelItem) { FIELDS(_thumbnail, _amountText) }
DESCRIBE(LuckyWheel) {
    FIELDS(_rotatePivot, _items, _pointer, _goButton, _btnSpin, _txtSpinLeft, _buttonAdsReward, _btnBuyGem,
           _txtBuyGemCost, _txtBuyAmount, _buttonClose, _rotateDuration, _numRound, _rotateCurve, _shakeAngle,
           _pointerShakeDuration, _sfxPeg)
}

void LuckyWheelItem::Show(const Reward& reward) {
    _thumbnail->setSprite(reward.Thumbnail());
    _amountText->setText(reward.Desc());
}
vec3 LuckyWheelItem::Place() const { return _thumbnail->object().position(); }

void LuckyWheel::onCreate() {
    RewardPopup::onCreate();
    _pointerAtRest = _pointer->localRotation();
    _configs = Purse().Slices();
    _configs.resize(std::min(_items.size(), _configs.size())); // nobody wins what isn't on it
    for (size_t i = 0; i < _configs.size(); i++) _items[i]->Show(*_configs[i]);
    _btnSpin->_onClick.add(this, &LuckyWheel::Spin);
    _btnBuyGem->_onClick.add(this, &LuckyWheel::BuySpins);
    _buttonAdsReward->eventReward.add(this, &LuckyWheel::HandleReward);
    // Who has closed the wheel by the end of the video finds the spin in the purse.
    _buttonAdsReward->LateReward = [this] { return [purse = &Purse()] { purse->Add(1); }; };
    Purse().SpinCount().eventValueChanged.add(this, &LuckyWheel::UpdateGUI);
    UpdateGUI();
}

void LuckyWheel::UpdateGUI() {
    const int spins = Purse().SpinCount().value();
    _btnSpin->object().setActive(spins > 0);
    _txtSpinLeft->setText(format("{0}", spins));
    _txtBuyAmount->setText(format("+{0} spins", Table().SpinCount()));
    _txtBuyGemCost->setText(Table().GemCost());
}

void LuckyWheel::HandleReward(bool isRewarded) {
    if (!isRewarded) return;
    Purse().Add(1);
    Spin();
}
void LuckyWheel::BuySpins() {
    if (!Game::DataCurrency::pay(CurrencyType::Gem, UtilsNumber::ParseCompactNumber(Table().GemCost()))) {
        FactoryPrototype::CreateMoreGem();
        return;
    }
    Purse().Add(Table().SpinCount());
    ButtonAnswer::Bought(_btnBuyGem->object());
    UINotificationText::Push(format(GameConstants::MsgReceivedSpinsByGem, Table().SpinCount()));
}

void LuckyWheel::Spin() {
    // It turns already, or is about to go.
    if (!CanClose() || _configs.empty() || !Purse().UseSpin()) return;
    std::vector<float> probabilities;
    for (const Ref<WheelSlice>& slice : _configs) probabilities.push_back(slice->Probability);
    const int won = UtilsApp::RandomWithProbably(probabilities);
    Purse().Win(won);
    _turn = {_rotatePivot->localEuler().z, won, int(_configs.size()), _numRound};
    _pegs = WheelTurn::PegsPassed(_turn.At(0));
    SetIsTurning(true);
    tween(numberTo(this, 0, 1, _rotateDuration, [this](float progress) { Turn(progress); }).ease(_rotateCurve))
        .unscaled()
        .onComplete([this] { OnSpinCompleted(); })
        .endWith(this);
}
void LuckyWheel::Turn(float progress) {
    const float angle = _turn.At(progress);
    _rotatePivot->setLocalEuler({0, 0, angle});
    if (std::exchange(_pegs, WheelTurn::PegsPassed(angle)) != _pegs) Tick();
}
void LuckyWheel::Tick() {
    AudioManager::Play(_sfxPeg, false);
    _tweenPointer.kill();
    _pointer->setLocalRotation(_pointerAtRest);
    _tweenPointer = tween(rotateTo(_pointer, {0, 0, -_shakeAngle}, _pointerShakeDuration, TurnKind::OwnAxes))
                        .unscaled()
                        .onComplete([this] { _pointer->setLocalRotation(_pointerAtRest); })
                        .endWith(this);
}

// Nobody leaves a wheel that turns: what it is going to give would be lost.
void LuckyWheel::SetIsTurning(bool isTurning) {
    Popup()->setIsLocked(isTurning);
    _buttonClose->setInteractable(!isTurning);
    _goButton->setActive(!isTurning);
    UpdateGUI();
}
void LuckyWheel::OnSpinCompleted() {
    SetIsTurning(false);
    VibrationManager::LightImpact();
    const Ref<WheelSlice> won = Purse().TakePrize();
    if (!won) return;
    won->Fly(_items[size_t(std::ranges::find(_configs, won) - _configs.begin())]->Place());
    if (won->Pet) CloseAndShow(won->Pet);
}
