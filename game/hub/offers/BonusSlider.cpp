/*
 * Offers one reward by two ways: plain, or times the factor at which the bar's pointer stops.
 * Construct stores the rounded amounts and picks the button in use; from then on each step of the
 * bar passes through ShowValues to that button's texts. Both ways stop the bar, build a closure in
 * Reward and hand it to Claim, which locks the buttons and raises EventReward or EventRewardBoth.
 * The closure holds copies of all it needs, so it can be called when the slider is gone.
 */
#include "game/hub/offers/BonusSlider.h"

#include "engine/base/Format.h"
#include "engine/tween/TweenSteps.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Rect.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Text.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/hub/ads/AdsButtons.h"
#include "game/hub/offers/BonusSliderBar.h"

DESCRIBE(BonusRewardButton) {
    NEEDED(_btnAdsReward)
    FIELDS(_bonusType, _txtValue1, _iconValue1, _txtValue2, _iconValue2, _numberFormat)
}
DESCRIBE(BonusSlider) {
    NEEDED(_btnClaim)
    FIELDS(_btnRewardCoin, _btnRewardGem, _btnRewardBoth, _claimShowDelay, _bar)
}

void BonusRewardButton::onCreate() {
    UIButtonBase::onCreate();
    // The texts follow the values through these listeners, so whoever sets a value needs no call
    // to Show.
    Value1.eventValueChanged.add(this, [this](double value) { Show(_txtValue1, value); });
    Value2.eventValueChanged.add(this, [this](double value) { Show(_txtValue2, value); });
}
void BonusRewardButton::Show(Ref<Text> text, double value) const {
    if (!text) return;
    switch (_numberFormat) {
    case BonusNumberFormat::Compact: return text->setText(UtilsNumber::Format(value));
    case BonusNumberFormat::CompactPoint: return text->setText(UtilsNumber::FormatPoint(value, 2));
    case BonusNumberFormat::CompactPoint_Rounded:
        return text->setText(UtilsNumber::FormatPoint_CompactRounded(value, 2));
    default: return text->setText(formatNumber(value, "N0"));
    }
}

void BonusRewardButton::UpdateValue(double first, double second, BonusNumberFormat numberFormat) {
    // The first call also stores the format, which must be in place before the second value is
    // shown.
    UpdateValueSingle(first, numberFormat);
    Value2.setValue(second);
}
void BonusRewardButton::UpdateValue(std::string_view first, std::string_view second, BonusNumberFormat numberFormat) {
    UpdateValue(UtilsNumber::ParseCompactNumber(first), UtilsNumber::ParseCompactNumber(second), numberFormat);
}
void BonusRewardButton::UpdateValueSingle(double value, BonusNumberFormat numberFormat) {
    // The format goes first: the listener of Value1 reads it in Show, and would otherwise write
    // the new number in the old format.
    _numberFormat = numberFormat;
    Value1.setValue(value);
}
void BonusRewardButton::UpdateValueSingle(std::string_view value, BonusNumberFormat numberFormat) {
    UpdateValueSingle(UtilsNumber::ParseCompactNumber(value), numberFormat);
}

void BonusSlider::onCreate() {
    // A bar that was not set as a field is looked up here. It is used without a check from here
    // on, so the slider needs one or the other.
    if (!_bar) _bar = get<BonusSliderBar>();
    _bar->eventMultipleChanged.add(this, &BonusSlider::ShowValues);
    _btnClaim->_onClick.add(this, &BonusSlider::ClaimPlain);
    for (const Ref<BonusRewardButton>& button : {_btnRewardCoin, _btnRewardGem, _btnRewardBoth}) {
        // A slider may have fewer than three of these buttons.
        if (!button) continue;
        Ref<UIButtonAdsReward> ads = button->ButtonAdsReward();
        ads->eventReward.add(this, [this, button](bool isRewarded) { HandleReward(button, isRewarded); });
        // Asked for when the button is pressed: the factor below the pointer counts, not what it would reach meanwhile.
        ads->LateReward = [self = Ref<BonusSlider>(this), button] {
            // Stopped before the factor is read: the pointer stays where it is, so HandleReward
            // finds the same factor after the ad.
            self->_bar->Stop();
            return self->MultipliedReward(button);
        };
    }
}

void BonusSlider::Construct(BonusType bonusType, std::vector<double> values) {
    _bonusType = bonusType;
    // Needs the type from the line above, and chooses the button that is switched on below.
    AssignValues(values);
    Ref<SceneObject> claim = &_btnClaim->object();
    claim->setLocalScale(vec3(0));
    // A second Construct may come while the first tween still waits out its delay; two of them
    // would pull at the same scale.
    _tween.kill();
    _tween = tween(scaleTo(claim, 1, 0.3f).ease(Ease::Linear).delay(_claimShowDelay)).unscaled();
    if (_bonusReward) _bonusReward->object().setActive(true);
}
void BonusSlider::ConstructString(BonusType bonusType, const std::vector<std::string>& values) {
    std::vector<double> numbers;
    for (const std::string& value : values) numbers.push_back(UtilsNumber::ParseCompactNumber(value));
    Construct(bonusType, std::move(numbers));
}
void BonusSlider::ConstructNoDelay(BonusType bonusType, std::vector<double> values) {
    // The zero stays: a later Construct on this slider has no delay either.
    _claimShowDelay = 0;
    Construct(bonusType, std::move(values));
}

// Halves go to the even neighbour: 2.5 is 2, 7.5 is 8.
static double whole(double value) { return std::nearbyint(value); }

// Amounts are rounded before any factor is applied, and a missing one counts as 0. So 2.5 coins
// become 2, and three times that is 6, not the 8 that 7.5 would give.
void BonusSlider::AssignValues(const std::vector<double>& values) {
    auto value = [&](size_t i) { return i < values.size() ? whole(values[i]) : 0; };
    switch (_bonusType) {
    case BonusType::Coin: _rewardCoin = value(0), _bonusReward = _btnRewardCoin; break;
    case BonusType::Gem: _rewardGem = value(0), _bonusReward = _btnRewardGem; break;
    case BonusType::Both: _rewardCoin = value(0), _rewardGem = value(1), _bonusReward = _btnRewardBoth; break;
    }
}

// Rounds just as Reward does, so that the button is given the number that will be paid: 5 coins at
// a factor of 1.5 make 7.5, shown and paid as 8.
void BonusSlider::ShowValues(float multiple) {
    if (_bonusReward)
        _bonusReward->UpdateValue(whole(_rewardCoin * multiple), whole(_rewardGem * multiple),
                                  BonusNumberFormat::Compact);
}

static vec3 placeOf(Ref<Rect> icon) { return icon ? icon->object().position() : vec3(0); }

// Amounts are worked out now, not when the closure is called, and the event is copied into it; a
// pointer that moves or a slider that goes away later changes nothing. A single currency passes
// one amount and uses the first place.
std::function<void()> BonusSlider::Reward(BonusType type, float multiple, vec3 place1, vec3 place2) const {
    double coins = whole(_rewardCoin * multiple), gems = whole(_rewardGem * multiple);
    if (type == BonusType::Both) return [=, reward = EventRewardBoth] { reward(coins, place1, gems, place2); };
    return [=, reward = EventReward] { reward(type == BonusType::Gem ? gems : coins, place1); };
}
std::function<void()> BonusSlider::MultipliedReward(Ref<BonusRewardButton> button) const {
    // The type comes from the button that was pressed, not from _bonusType. A button without an
    // icon gives the zero vector as its place.
    BonusType type = button == _btnRewardBoth  ? BonusType::Both
                     : button == _btnRewardGem ? BonusType::Gem
                                               : BonusType::Coin;
    return Reward(type, _bar->GetCurrentMultiple(), placeOf(button->IconValue1()), placeOf(button->IconValue2()));
}

// Without the reward the pointer stands still all the same.
void BonusSlider::HandleReward(Ref<BonusRewardButton> button, bool isRewarded) {
    _bar->Stop();
    if (isRewarded) Claim(MultipliedReward(button));
}

void BonusSlider::ClaimPlain() {
    _bar->Stop();
    vec3 middle(Interface::screenSize() * 0.5f, 0);
    // A factor of 1 leaves the rounded amounts as they are. There is no icon to start from, so
    // both currencies start from the middle of the screen, (960, 540) on one of 1920 by 1080.
    Claim(Reward(_bonusType, 1, middle, middle));
}

// The locks come before the reward, so that neither button can claim a second time, and because a
// listener may close the window during that last call.
void BonusSlider::Claim(const std::function<void()>& reward) {
    _btnClaim->setInteractable(false);
    if (_bonusReward && _bonusReward->button()) _bonusReward->button()->setInteractable(false);
    reward();
}
