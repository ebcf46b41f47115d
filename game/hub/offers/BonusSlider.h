// Lets the player take a reward as it is, or many times of it for watching an ad.
#pragma once
#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"
#include "game/core/ui/UIButtons.h"

class BonusSliderBar;
class Rect;
class Text;
class UIButtonAdsReward;

ENUM(BonusType, Coin, Gem, Both)
ENUM(BonusNumberFormat, Raw, Compact, CompactPoint, CompactPoint_Rounded)

// Shows the one or two amounts that its ad would give.
class BonusRewardButton : public UIButtonBase {
    COMPONENT(BonusRewardButton, UIButtonBase)
public:
    void UpdateValue(double first, double second, BonusNumberFormat numberFormat);
    void UpdateValue(std::string_view first, std::string_view second, BonusNumberFormat numberFormat);
    void UpdateValueSingle(double value, BonusNumberFormat numberFormat);
    void UpdateValueSingle(std::string_view value, BonusNumberFormat numberFormat);

    Ref<Rect> IconValue1() const { return _iconValue1; }
    Ref<Rect> IconValue2() const { return _iconValue2; }
    Ref<UIButtonAdsReward> ButtonAdsReward() const { return _btnAdsReward; }
    CValue<double> Value1{0}, Value2{0};

private:
    void onCreate() override;
    void Show(Ref<Text> text, double value) const;

    BonusType _bonusType = BonusType::Coin;
    Ref<Text> _txtValue1, _txtValue2;
    Ref<Rect> _iconValue1, _iconValue2;
    Ref<UIButtonAdsReward> _btnAdsReward;
    BonusNumberFormat _numberFormat = BonusNumberFormat::Compact;
};

class BonusSlider : public Component {
    COMPONENT(BonusSlider, Component)
public:
    // The reward: coins, gems, or first coins and then gems. The plain claim comes a little later than the rest.
    void Construct(BonusType bonusType, std::vector<double> values);
    void ConstructString(BonusType bonusType, const std::vector<std::string>& values); // compact numbers
    void ConstructNoDelay(BonusType bonusType, std::vector<double> values);

    // What the player has taken, and from where on the screen. An ad may end when the slider is gone: listeners without
    // an owner hear of it even then.
    Event<double, vec3> EventReward;
    Event<double, vec3, double, vec3> EventRewardBoth; // coins, gems

private:
    void onCreate() override;
    void onDestroy() override { _tween.kill(); }
    void AssignValues(const std::vector<double>& values);
    void ShowValues(float multiple);
    void HandleReward(Ref<BonusRewardButton> button, bool isRewarded);
    void ClaimPlain();
    std::function<void()> Reward(BonusType type, float multiple, vec3 place1, vec3 place2) const;
    std::function<void()> MultipliedReward(Ref<BonusRewardButton> button) const;
    void Claim(const std::function<void()>& reward);

    Ref<BonusRewardButton> _btnRewardCoin, _btnRewardGem, _btnRewardBoth;
    Ref<Button> _btnClaim;
    float _claimShowDelay = 2; // seconds
    Ref<BonusSliderBar> _bar;
    Ref<BonusRewardButton> _bonusReward; // the one in use
    BonusType _bonusType = BonusType::Coin;
    double _rewardCoin = 0, _rewardGem = 0;
    Tween _tween;
};
