// A reward in the popups of gifts and of days: still to come, ready, or already claimed.
#pragma once
#include "engine/ui/ThemeNames.h"
#include "game/core/ui/UIButtons.h"
#include "game/market/rewards/Reward.h"

class Image;
class Motion;
class Shape;
class Slider;
class Template;
class Text;

class RewardCard : public UIButtonBase {
    COMPONENT(RewardCard, UIButtonBase)
public:
    void Init(const Ref<TimedReward>& reward);
    void UpdateGUI();          // how it stands
    void UpdateDisplay();      // all of it
    void Beckon();             // look at this one
    void Leap(bool hasNumber); // its reward, out of it
    vec3 Middle() const;
    bool IsReady() const { return _config->State() == RewardState::Ready; }
    void Point(bool on) { _goHand->setActive(on); } // a hand at it; there is one as soon as it is ready

    void PlayClaimableLoopAnim();
    void StopClaimableAnim();
    Event<> Clicked;

    // Given, and not called by the game yet
    void InitGUI() { UpdateDisplay(); }
    void ForceUpdateDisplay() { UpdateDisplay(); }

private:
    void Button_OnClick() override { Clicked(); }

    CandyName Frame(RewardState state) const;

    Ref<Text> _txtTitle, _txtTitleReady, _txtDesc;
    Color _colorDefault, _colorToday; // of the two titles
    Ref<Shape> _frame;
    // Where one of the last two isn't given, the first one serves.
    CandyName _frameDefault, _frameCountdown, _frameToday; // claimed, still to come, ready
    Ref<Slider> _barWaited;                                // until it is ready
    Ref<Image> _thumbnail;
    std::vector<Ref<SceneObject>> _goReady, _goClaimed;
    Ref<SceneObject> _goHand;
    Ref<SceneObject> _goSparkles; // for a moment when it is claimed
    Ref<Template> _leap;          // carries a RewardLeap
    Ref<Motion> _beckoning;       // while it is ready
    float _scaleReady = 1.07f;
    Ref<SceneObject> _goRarity; // of a pet
    Ref<Text> _txtRarity;

    Ref<TimedReward> _config;
};
