// The popup of a wheel that always wins something. Spins come from the purse, for a video, or in packs for gems.
//
//   class MRV_LuckyWheel : public LuckyWheel {
//       COMPONENT(MRV_LuckyWheel, LuckyWheel)
//       SpinPurse& Purse() const override { return Game::DataLuckyWheel::instance(); }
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
class SavedUp;
class SpinPurse;
class Text;
class UIButtonAdsReward;

// A reward on the wheel.
class LuckyWheelItem : public Component {
    COMPONENT(LuckyWheelItem, Component)
public:
    void Construct(const Ref<WheelSlice>& slice) { _config = slice, UpdateGUI(); }
    void UpdateGUI();
    SceneObject& ThumbnailTrans() const;

private:
    Ref<WheelSlice> _config;
    Ref<Image> _thumbnail;
    Ref<Text> _amountText;
};

// Shows the button of the wheel as soon as the player may turn it.
class WheelChecker : public Component {
    COMPONENT(WheelChecker, Component)
public:
    virtual bool IsAvailable() const = 0;
    void CheckAvaiable() { _root->setActive(IsAvailable()); }

private:
    void onFirstFrame() override;
    Ref<SceneObject> _root; // the button
};

class LuckyWheel : public RewardPopup {
    COMPONENT(LuckyWheel, RewardPopup)
public:
    void LoadItems(); // all that lie on it
    void Init();      // with what the wheel gives now
    void UpdateGUI();
    void Close();

    void ButtonSpin_OnClick();         // for a spin of the purse
    void ButtonBuyGem_OnClick();       // a pack of them
    void HandleReward(bool isWatched); // a video turns it once
    void Spin() { RotateWheel(true); } // for nothing
    void RotateWheel(bool randomize);

    void OnOpenEnd(); // its buttons come, one after the other
    void OnSpinCompleted() { SetButtonInteractable(true); }
    void SetButtonInteractable(bool on);
    void PostCurrencySpread(const WheelSlice& won, vec3 from) const { won.Fly(from); }

    // Given, and not called by the game yet
    static constexpr auto NegativeAngle = &WheelTurn::NegativeAngle;
    static bool IsMultipleOf(float x, float y, float tolerance) { return std::abs(std::remainder(x, y)) < tolerance; }

protected:
    virtual SpinPurse& Purse() const = 0;
    void onCreate() override; // classes that override it call it first

private:
    bool CanTurn() const;
    void Turn(float progress);
    void Tick();
    void GivePrize();

    Ref<SceneObject> _rotatePivot;           // the wheel
    std::vector<Ref<LuckyWheelItem>> _items; // counter-clockwise from the pointer; all when not said
    Ref<SceneObject> _pointer;
    Ref<SceneObject> _goButton;              // all buttons but the one that closes it; gone while the wheel turns
    std::vector<Ref<SceneObject>> _btnTrans; // the same, one by one
    float _scaleDuration = 0.3f, _scaleDelay = 0.15f; // seconds of each one's coming, and until the next
    Ease _scaleEase = Ease::OutBack;
    Ref<Button> _btnSpin;
    Ref<Text> _txtSpinLeft;
    Ref<UIButtonAdsReward> _buttonAdsReward;
    Ref<Button> _btnBuyGem;
    Ref<Text> _txtBuyGemCost, _txtBuyAmount;
    Ref<SavedUp> _saved; // on that button, while he can't pay
    Ref<Button> _buttonClose;
    float _rotateDuration = 5; // seconds
    int _numRound = 5;         // full turns on the way to the reward
    int _testIndex = 0;        // where it stops when not by chance
    Curve _rotateCurve;
    bool _shakePointer = true;                            // at each peg ...
    float tolerance = 0.01f;                              // ... as soon as it is so near, in degrees ...
    float _shakeAngle = 15, _pointerShakeDuration = 0.1f; // ... so far and long, in degrees and seconds
    Ease _pointerShakeEase = Ease::Linear;

    Ref<AudioConfig> _sfxPeg;
    Ref<Template> _won;          // seen over the wheel for a moment
    Ref<Template> _leap;         // the prize, out of its slice; carries a RewardLeap
    Ref<SceneObject> _place;     // where it lands
    Ref<SceneObject> _goTurning; // in the buttons' place while it turns

    std::vector<Ref<WheelSlice>> _configs;
    Ref<SceneObject> _prize; // on its way, or seen over the wheel
    WheelTurn _turn;
    int _pegs = 0;
    quat _pointerAtRest = noRotation;
    Tween _tweenPointer;
};
