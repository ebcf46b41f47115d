// The popup of a wheel that always wins something. Spins come from the purse, for a video, or in packs for gems.
//
//   class MRV_LuckyWheel : public LuckyWheel {
//       COMPONENT(MRV_LuckyWheel, LuckyWheel)
//       SpinPurse& Purse() const override { return Game::DataLuckyWheel::instance(); }
//       WheelTable& Table() const override { return Asset::only<Factory_MRV_LuckyWheel>(); }
//   };
//
// Its template extends market/lucky_wheel.
#pragma once
#include "engine/tween/Tween.h"
#include "game/market/rewards/RewardPopup.h"
#include "game/market/rewards/WheelTable.h"
#include "game/market/rewards/WheelTurn.h"

class AudioConfig;
class Button;
class Image;
class SpinPurse;
class Text;
class UIButtonAdsReward;

// A reward on the wheel.
class LuckyWheelItem : public Component {
    COMPONENT(LuckyWheelItem, Component)
public:
    void Show(const Reward& reward);
    vec3 Place() const;

private:
    Ref<Image> _thumbnail;
    Ref<Text> _amountText;
};

class LuckyWheel : public RewardPopup {
    COMPONENT(LuckyWheel, RewardPopup)
protected:
    virtual SpinPurse& Purse() const = 0;
    virtual WheelTable& Table() const = 0;
    void onCreate() override; // classes that override it call it first

private:
    void UpdateGUI();
    void Spin();
    void BuySpins();
    void HandleReward(bool isRewarded);
    void Turn(float progress);
    void Tick();
    void OnSpinCompleted();
    void SetIsTurning(bool isTurning);

    Ref<SceneObject> _rotatePivot; // the wheel
    std::vector<Ref<LuckyWheelItem>> _items;
    Ref<SceneObject> _pointer;
    Ref<SceneObject> _goButton; // all buttons but the one that closes it; gone while the wheel turns
    Ref<Button> _btnSpin;
    Ref<Text> _txtSpinLeft;
    Ref<UIButtonAdsReward> _buttonAdsReward;
    Ref<Button> _btnBuyGem;
    Ref<Text> _txtBuyGemCost, _txtBuyAmount;
    Ref<Button> _buttonClose;
    float _rotateDuration = 5; // seconds
    int _numRound = 5;         // full turns on the way to the reward
    Curve _rotateCurve;
    float _shakeAngle = 15, _pointerShakeDuration = 0.1f; // of the pointer at each peg, in degrees and seconds

    Ref<AudioConfig> _sfxPeg;

    std::vector<Ref<WheelSlice>> _configs;
    WheelTurn _turn;
    int _pegs = 0;
    quat _pointerAtRest = noRotation;
    Tween _tweenPointer;
};
