// The popup of a chest: all that may come out of it, and a light that runs round until it stays on what does.
#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/elements/Button.h"
#include "game/core/audio/AudioConfig.h"
#include "game/dig/player/dig/DepthTracker.h"
#include "game/dig/rewards/ChestController.h"
#include "game/dig/scene/CVK_Character.h"
#include "game/market/goods/FirstVisit.h"
#include "game/market/goods/OpenWindow.h"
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
    void ResetForAppear() { object().setLocalScale(vec3(0)); }
    void ResetScale(); // and no light
    TweenStep CreatePopTween(float duration, Ease ease) { return Grow(1, duration, ease); }
    TweenStep CreateHighlightTween(float duration); // in a light
    TweenStep CreateWinScaleTween(float duration) { return Grow(1.1f, duration, Ease::OutBack); }

private:
    TweenStep Grow(float scale, float duration, Ease ease);

    Ref<Shape> _frame;
    Ref<Image> _icon;
    Ref<Text> _valueText, _chanceText;
    Ref<SceneObject> _ownedObject, _light;
};

class ChestPopup : public PopupPart {
    COMPONENT(ChestPopup, PopupPart)
public:
    void Show(const Ref<ChestDataSO>& chest);
    void SetupChestItems(int count);
    void ClearItems();
    Event<> OnOpen; // what came out was given

    void ButtonClose_OnClick();
    void ButtonOpen_OnClick() { OpenChest(false); }
    void ButtonSkip_OnClick();

private:
    void onCreate() override;
    void onFrame() override { UpdateButtons(); }
    void UpdateButtons();
    void OpenChest(bool isSkip);
    void StartSpinAnimation(int index);
    void Highlight(int index);
    void ShowFinalReward();

    Ref<Text> _titleText;
    Ref<Image> _thumbnail;
    Ref<SceneObject> _list;
    Ref<Template> _item; // carries a ChestItemView
    Ref<Button> _btnClose, _btnOpen, _btnSkip;
    Ref<Text> _btnOpenText, _btnSkipText;
    Ref<Image> _btnSkipIcon;
    Ref<SceneObject> _goGems;                     // how many he has, where they open it at once
    float _popDuration = 0.22f, _stagger = 0.08f; // seconds of each thing's arrival, and until the next one
    Ease _popEase = Ease::OutBack;
    float _spinDuration = 0.15f, _finalRewardDelay = 1, _winDuration = 0.5f; // seconds of a step, and at the end
    int _spinCycles = 3;                                                     // full rounds before the last one
    bool _useUnscaledTime = true;                                            // runs on while the game is paused
    Ref<AudioConfig> _sfxStep;

    std::optional<ChestController> _chestController;
    std::vector<Ref<ChestItemView>> _spawned, _rewardCanClaim;
    Tween _seq, _spinSeq; // their arrival, and the light that runs round
};

// What a chest gave: the player takes it, or twice as much for a video.
class PopupShowReward : public PopupPart {
    COMPONENT(PopupShowReward, PopupPart)
public:
    void Show(const Ref<ChestReward>& reward);
    void Play(); // the glow behind it turns and pulses
    void Stop(bool reset);

    void OnClaimButtonClicked();
    void OnClaimX2ButtonClicked();

private:
    void onCreate() override;
    void onEnable() override;
    void onDisable() override { Stop(false); }
    // The popup has gone by then. Who left the video has it once.
    static void ClaimX2(const Ref<ChestReward>& reward, vec3 from, bool isWatched);

    Ref<Shape> _lightDecoration;
    Ref<Image> _iconReward;
    Ref<Text> _textReward;
    Ref<Button> _claimButton, _claimX2Button;
    float _rpm = 30; // full turns a minute
    bool _clockwise = true;
    float _scaleFrom = 0.9f, _scaleTo = 1.2f, _scaleDuration = 1; // seconds there and back
    bool _playOnEnable = true, _useUnscaledTime = true;

    Ref<ChestReward> _reward; // until it is claimed
    Tween _rotTw, _scaleTw;
};

class StandChest : public TouchedStall<ShopStall, CVK_Character> {
    COMPONENT(StandChest, ShopStall)
public:
    bool CanOpen() const { return ChestDataBase::CanOpen(_chest->ID); } // for free
    void PlayAnimOpen();

private:
    void onCreate() override;
    void onFrame() override;
    Ref<Template> ShopPopup() const override;
    void OnOpened(PopupPart& popup) override;
    Ref<SceneObject> Shown() const override { return &object(); }

    Ref<ChestDataSO> _chest;
    Ref<Animator> _animator; // of its lid; the first one here or below when not given
};

// Before a chest: whenever it can be opened for free, and he comes home from digging.
class WayToChest : public FirstVisit {
    COMPONENT(WayToChest, FirstVisit)
public:
    WayToChest() { _returns = true; }

private:
    void onFirstFrame() override;
    bool IsDue() const override;

    Ref<StandChest> _stand;
    Ref<Character::Movement::DepthTracker> _depth;
    bool _wasAway = false;
};

} // namespace DiggerMode::Chest

namespace DigMode_Static {
// Given, and not called by the game yet
inline auto ChestPopup() { return openWindow<DiggerMode::Chest::ChestPopup>(); }
inline void ClosePopupChest() { closeWindow<DiggerMode::Chest::ChestPopup>(); }
} // namespace DigMode_Static
