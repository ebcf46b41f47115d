// The popup of a chest: all that may come out of it, and a light that runs round until it stays on what does.
#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/elements/Button.h"
#include "game/core/audio/AudioConfig.h"
#include "game/dig/rewards/Chest.h"
#include "game/hub/shared/PopupPart.h"
#include "game/market/goods/ShopStall.h"

class Animator;
class Image;
class Shape;
class Text;

namespace DiggerMode::Chest {

// One of the things that may come out.
class ChestItemView : public Component {
    COMPONENT(ChestItemView, Component)
public:
    void Bind(const ChestReward& reward);
    void SetLit(bool isLit);
    TweenStep Grow(float scale, float duration);

private:
    Ref<Shape> _frame;
    Ref<Image> _icon;
    Ref<Text> _valueText, _chanceText;
    Ref<SceneObject> _ownedObject, _light;
};

class ChestPopup : public PopupPart {
    COMPONENT(ChestPopup, PopupPart)
public:
    void Show(Ref<ChestDataSO> chest);
    Event<> OnOpen; // what came out was given

private:
    void onFrame() override { UpdateButtons(); }
    void UpdateButtons();
    void ButtonOpen_OnClick();
    void ButtonSkip_OnClick();
    void StartSpinAnimation(int index);
    void Highlight(int index);
    void GiveReward();

    Ref<Text> _titleText;
    Ref<Image> _thumbnail;
    Ref<SceneObject> _list;
    Ref<Template> _item;        // carries a ChestItemView
    Ref<Template> _rewardPopup; // carries a PopupShowReward
    Ref<Button> _btnClose, _btnOpen, _btnSkip;
    Ref<Text> _btnOpenText, _btnSkipText;
    Ref<Image> _btnSkipIcon;
    float _popDuration = 0.22f, _stagger = 0.08f; // seconds of each thing's arrival, and until the next one
    float _spinDuration = 0.15f, _finalRewardDelay = 1, _winDuration = 0.5f; // seconds of a step, and at the end
    int _spinCycles = 3;                                                     // full rounds before the last one
    Ref<AudioConfig> _sfxStep;

    Ref<ChestDataSO> _chest;
    std::vector<Ref<ChestItemView>> _claimable;
    Tween _arrival; // of all things
};

// What a chest gave: the player takes it, or twice as much for a video.
class PopupShowReward : public PopupPart {
    COMPONENT(PopupShowReward, PopupPart)
public:
    void Show(Ref<ChestDataSO> chest);

private:
    void onCreate() override;
    void OnClaimButtonClicked();
    void OnClaimX2ButtonClicked();

    Ref<Shape> _lightDecoration;
    Ref<Image> _iconReward;
    Ref<Text> _textReward;
    Ref<Button> _claimButton, _claimX2Button;
    Ref<ChestDataSO> _chest; // until it is claimed
};

class StandChest : public ShopStall {
    COMPONENT(StandChest, ShopStall)
    Ref<Template> ShopPopup() const override { return _popup; }
    void OnOpened(PopupPart& popup) override;
    void PlayAnimOpen();

    Ref<ChestDataSO> _chest;
    Ref<Template> _popup;    // carries a ChestPopup
    Ref<Animator> _animator; // of its lid
};

} // namespace DiggerMode::Chest
