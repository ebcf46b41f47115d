// A reward in the popups of gifts and of days: still to come, ready, or already claimed.
#pragma once
#include "engine/ui/kit/Motion.h"
#include "game/core/ui/UIButtons.h"
#include "game/market/rewards/Reward.h"

class Image;
class Text;

ENUM(RewardState, Waiting, Ready, Claimed)

class RewardCard : public UIButtonBase {
    COMPONENT(RewardCard, UIButtonBase)
public:
    void Show(const Reward& reward, std::string_view title, RewardState state);
    Event<> Clicked;

private:
    void Button_OnClick() override { Clicked(); }

    Ref<Text> _txtTitle, _txtTitleReady, _txtDesc;
    Ref<Image> _thumbnail;
    std::vector<Ref<SceneObject>> _goReady, _goClaimed;
    Ref<Motion> _beckoning; // while it is ready
    float _scaleReady = 1.07f;
    Ref<SceneObject> _goRarity; // of a pet
    Ref<Text> _txtRarity;
};
