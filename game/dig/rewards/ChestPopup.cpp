/*
 * Runs a chest from the stand in the scene to the claimed reward. The stand opens ChestPopup and
 * calls Show, which makes a controller and one view for each reward. Opening or skipping goes
 * through ChestController::OpenChest, whose callback starts the spin; at its end the popup closes,
 * the controller gives the reward, and OnOpen makes the stand play its lid. Currency then appears
 * in PopupShowReward, which holds it until a claim takes it out.
 */
#include "game/dig/rewards/ChestPopup.h"

#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Shape.h"
#include "engine/ui/elements/Text.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/popups/Popup.h"
#include "game/core/widgets/TextUtilities.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/egg/FactoryRarity.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/shared/FactoryPrototype.h"
#include "game/hub/wallet/DataCurrency.h"

namespace DiggerMode::Chest {

DESCRIBE(ChestItemView) {
    NEEDED(_frame, _icon, _valueText, _chanceText, _ownedObject, _light)
    OPERATIONS(ResetForAppear, ResetScale)
}
DESCRIBE(ChestPopup) {
    NEEDED(_titleText, _thumbnail, _list, _item, _btnClose, _btnOpen, _btnSkip, _btnOpenText, _btnSkipText,
           _btnSkipIcon, _goGems)
    FIELDS(_popDuration, _stagger, _popEase, _spinDuration, _finalRewardDelay, _winDuration, _spinCycles,
           _useUnscaledTime, _sfxStep)
    OPERATIONS(SetupChestItems, ClearItems)
    d.ignored("listItems", "btnOpenCanvasGroup"); // things are made from one, and buttons dim by themselves
}
DESCRIBE(PopupShowReward) {
    NEEDED(_lightDecoration, _iconReward, _textReward, _claimButton, _claimX2Button)
    FIELDS(_rpm, _clockwise, _scaleFrom, _scaleTo, _scaleDuration, _playOnEnable, _useUnscaledTime)
    OPERATIONS(Play, Stop)
    d.ignored("closeButton"); // whoever closes it has claimed
}
DESCRIBE(StandChest) {
    NEEDED(_chest)
    FIELDS(_animator)
    OPERATIONS(PlayAnimOpen)
}
DESCRIBE(WayToChest) { NEEDED(_stand) }

void ChestItemView::Bind(const ChestReward& reward) {
    _frame->setCandy(FactoryRarity::Get(reward.Rarity).Frame);
    _icon->setSprite(reward.Thumbnail());
    _valueText->setText(reward.Desc());
    // A chance of 0.125 is shown as "12,5%".
    std::string chance = formatNumber(reward.UnlockChance * 100, "0.#");
    std::ranges::replace(chance, '.', ','); // as in prices
    _chanceText->setText(chance + "%");
    _ownedObject->setActive(reward.IsOwned());
}
void ChestItemView::ResetScale() {
    _light->setActive(false);
    object().setLocalScale(vec3(1));
}
TweenStep ChestItemView::CreateHighlightTween(float duration) {
    _light->setActive(true);
    return Grow(1.05f, duration, Ease::OutBack);
}
// Only builds the step; it runs once a caller puts it into a sequence or a tween.
TweenStep ChestItemView::Grow(float scale, float duration, Ease ease) {
    return scaleTo(&object(), scale, duration).ease(ease);
}

void ChestPopup::onCreate() {
    _btnOpen->_onClick.add(this, &ChestPopup::ButtonOpen_OnClick);
    _btnSkip->_onClick.add(this, &ChestPopup::ButtonSkip_OnClick);
}
void ChestPopup::Show(const Ref<ChestDataSO>& chest) {
    if (!chest) return CloseForGood();
    // A spin that still runs refers to views which SetupChestItems is about to destroy.
    _spinSeq.kill();
    // StartSpinAnimation locks the popup and does not unlock it at its end, so each showing begins
    // by doing so.
    Popup()->setIsLocked(false);
    _chestController.emplace(chest);
    _titleText->setText(chest->Name);
    _thumbnail->setSprite(chest->Thumbnail);
    _goGems->setActive(!chest->IsAd);
    if (!chest->IsAd) _btnSkip->get<Shape>()->setCandy("sky"); // purple is for videos
    _btnSkipIcon->setSprite(chest->IsAd ? Sprite("video")
                                        : FactoryCurrency::GetInfo(chest->CurrencyType).ThumbnailSmall);
    _btnSkipText->setText(chest->IsAd ? "Open now" : chest->Price.Text());
    // One view for each reward, so the index i below fits both _spawned and Rewards.
    SetupChestItems(int(chest->Rewards.size()));
    _seq = sequence().unscaled(_useUnscaledTime).endWith(this);
    for (size_t i = 0; i < _spawned.size(); i++) {
        const Ref<ChestItemView>& view = _spawned[i];
        view->Bind(*chest->Rewards[i]);
        view->ResetForAppear();
        // Things arrive one after another: with the default times the second starts after 0.22 +
        // 0.08 = 0.3 seconds, the third after 0.6.
        _seq.append(view->CreatePopTween(_popDuration, _popEase)).interval(_stagger);
        // Keeps the order of Rewards with the owned ones left out. The index that
        // StartSpinAnimation gets counts in this list.
        if (!chest->Rewards[i]->IsOwned()) _rewardCanClaim.push_back(view);
    }
    UpdateButtons();
}
void ChestPopup::SetupChestItems(int count) {
    ClearItems();
    for (int i = 0; i < count; i++) _spawned.push_back(World::instantiate(_item, _list)->get<ChestItemView>());
}
// Both lists hold the same views, so they have to be emptied together.
void ChestPopup::ClearItems() {
    for (const Ref<ChestItemView>& view : _spawned) World::destroy(&view->object());
    _spawned.clear();
    _rewardCanClaim.clear();
}

// Runs on every frame, so the clock counts down and the buttons follow the lock without further
// calls. Before the first Show there is no controller to ask.
void ChestPopup::UpdateButtons() {
    if (!_chestController) return;
    const int64_t left = _chestController->Remaining();
    _btnClose->setInteractable(!Popup()->isLocked());
    _btnOpen->setInteractable(!Popup()->isLocked() && left <= 0);
    // A waiting reward makes the time left 0, so it is offered through the open button and not for
    // a price.
    _btnSkip->object().setActive(left > 0);
    _btnOpenText->setText(left <= 0 ? "Open" : TextUtilities::ToClockFormatHHMMSS(float(left)));
}

void ChestPopup::ButtonClose_OnClick() { Popup()->Close(); }
void ChestPopup::OpenChest(bool isSkip) {
    // The lock refuses a second opening while the light still runs.
    if (!_chestController || Popup()->isLocked()) return;
    _chestController->OpenChest([this](const Ref<ChestReward>&, int index) { StartSpinAnimation(index); }, isSkip);
}
void ChestPopup::ButtonSkip_OnClick() {
    if (!_chestController || _chestController->CanOpen()) return; // nobody pays for what is his already
    // Held by itself, as the callback of the video may run when this popup has gone.
    const Ref<ChestDataSO> chest = _chestController->currentChest;
    if (chest->IsAd)
        AdsHelper::WatchFor(
            [self = Ref<ChestPopup>(this), chest] {
                ChestDataBase::SetCanOpenNow(chest->ID); // who has left it by the end of a video finds it ready
                if (self) self->OpenChest(true);
            },
            "skip_chest");
    else if (Game::DataCurrency::pay(chest->CurrencyType, chest->PriceConverted()))
        OpenChest(true);
    else
        FactoryPrototype::CreateMoreGem();
}

// The light slows down on its last round. The popup is locked while it runs.
void ChestPopup::StartSpinAnimation(int index) {
    // The count is also the divisor of i % count below, so an empty list has to leave here, before
    // the popup is locked.
    const int count = int(_rewardCanClaim.size());
    if (!count) return;
    Popup()->setIsLocked(true);
    // Brings the arrival to its end, so that the views have their full size before the light runs
    // over them.
    _seq.complete();
    // With 5 things, index 2 and 3 cycles this makes 2 + 15 + 1 = 18 steps; the last has i = 17,
    // and 17 % 5 = 2 is the winner.
    const int steps = index + _spinCycles * count + 1;
    _spinSeq = sequence();
    for (int i = 0; i < steps; i++) {
        _spinSeq.call([this, lit = i % count] { Highlight(lit); });
        // The last count steps are the slow ones. In the example above, i = 13 still takes 0.15
        // seconds, i = 14 takes 0.195 and i = 17 takes 0.33.
        _spinSeq.interval(_spinDuration * (1 + 0.3f * float(std::max(0, i - (steps - count)))));
    }
    _spinSeq.interval(_finalRewardDelay);
    _spinSeq.append(_rewardCanClaim[size_t(index)]->CreateWinScaleTween(_winDuration));
    constexpr float pause = 0.3f;
    _spinSeq.interval(pause).onComplete([this] { ShowFinalReward(); });
    _spinSeq.unscaled(_useUnscaledTime).endWith(this);
}
void ChestPopup::Highlight(int index) {
    AudioManager::Play(_sfxStep, false);
    for (const Ref<ChestItemView>& view : _rewardCanClaim) view->ResetScale();
    // Half a step long, 0.075 seconds by default, so the growth is over before the next step
    // resets the scale.
    tween(_rewardCanClaim[size_t(index)]->CreateHighlightTween(_spinDuration / 2))
        .unscaled(_useUnscaledTime)
        .endWith(this);
}
void ChestPopup::ShowFinalReward() {
    // The lines below still use the members of this popup after it was told to close.
    CloseForGood();
    _chestController->GiveReward();
    // PlayAnimOpen of the stand begins its moment here. The task started by GiveReward waits at
    // least one frame before it asks whether a moment holds the eye, so it finds this one running.
    OnOpen();
}

void PopupShowReward::Show(const Ref<ChestReward>& reward) {
    _reward = reward;
    _lightDecoration->setColor(FactoryRarity::Get(reward->Rarity).Glow);
    _iconReward->setSprite(reward->Thumbnail());
    _textReward->setText(reward->Value.Text());
}
void PopupShowReward::onEnable() {
    if (_playOnEnable) Play();
}
void PopupShowReward::Play() {
    // Without this, a second call would leave the old endless loops running beside the new ones.
    Stop(false);
    const Ref<SceneObject> light = &_lightDecoration->object();
    // Seconds for one turn: 30 a minute give 2. Values below 1 count as 1, which avoids a division
    // by zero and makes 60 seconds the slowest turn.
    const float turn = 60 / std::max(_rpm, 1.0f);
    _rotTw = tween(rotateTo(light, {0, 0, _clockwise ? -360 : 360}, turn, TurnKind::Full).ease(Ease::Linear).loops(-1));
    _rotTw.unscaled(_useUnscaledTime).endWith(this);
    light->setLocalScale(vec3(_scaleFrom));
    // Each way takes half the duration: by default 0.5 seconds from 0.9 to 1.2, and as long back.
    _scaleTw =
        tween(scaleTo(light, _scaleTo, _scaleDuration / 2).ease(Ease::InOutSine).loops(-1, LoopKind::BackAndForth));
    _scaleTw.unscaled(_useUnscaledTime).endWith(this);
}
// Without a reset the glow stays at the angle and size it had.
void PopupShowReward::Stop(bool reset) {
    _rotTw.kill();
    _scaleTw.kill();
    if (!reset) return;
    _lightDecoration->object().setLocalScale(vec3(1));
    _lightDecoration->object().setLocalRotation(noRotation);
}
void PopupShowReward::onCreate() {
    _claimButton->_onClick.add(this, &PopupShowReward::OnClaimButtonClicked);
    _claimX2Button->_onClick.add(this, &PopupShowReward::OnClaimX2ButtonClicked);
    Popup()->onCloseStart.add(this, &PopupShowReward::OnClaimButtonClicked); // the back key takes it, too
}

// The reward flies only if it was in fact received.
static void claim(const Ref<ChestReward>& reward, vec3 from, int times = 1) {
    if (reward->Receive(times)) reward->Fly(from, times);
}
void PopupShowReward::OnClaimButtonClicked() {
    // Empty once it was claimed, so another call, such as one from onCloseStart, gives nothing
    // more.
    if (!_reward) return;
    claim(std::exchange(_reward, nullptr), _iconReward->object().position());
    CloseForGood();
}
void PopupShowReward::OnClaimX2ButtonClicked() {
    if (!_reward) return;
    // The callback owns the reward and the place it flies from, as the popup closes at once. The
    // flag is shared, so copies of the callback agree on whether it has run. A first call without
    // a watched video gives 1, and a later one adds 1, which makes 2 in all.
    AdsHelper::ShowRewarded(
        [reward = std::exchange(_reward, nullptr), from = _iconReward->object().position(),
         hasOne = std::make_shared<bool>(false)](bool isWatched) {
            // Who was given it once, and sees the video after all, gets what is missing.
            if (!std::exchange(*hasOne, true)) return ClaimX2(reward, from, isWatched);
            AdsHelper::Thank();
            claim(reward, from);
        },
        "x2_chest_reward");
    // The reward has already moved into the callback, so closing does not claim it a second time.
    CloseForGood();
}
void PopupShowReward::ClaimX2(const Ref<ChestReward>& reward, vec3 from, bool isWatched) {
    if (isWatched) AdsHelper::Thank();
    claim(reward, from, isWatched ? 2 : 1);
}

Ref<Template> StandChest::ShopPopup() const { return FactoryPrototype::PopupChest(); }
void StandChest::OnOpened(PopupPart& popup) {
    // Holds as long as the template from ShopPopup carries a ChestPopup.
    auto& chest = static_cast<ChestPopup&>(popup);
    // Added before Show, so the stand is listening by the time the popup can be used.
    chest.OnOpen.add(this, &StandChest::PlayAnimOpen);
    chest.Show(_chest);
}
void StandChest::onCreate() {
    if (!_animator) _animator = object().getBelow<Animator>(true);
}
void StandChest::onFrame() {
    if (_animator) _animator->setBool("IsReady", CanOpen());
}
void StandChest::PlayAnimOpen() {
    constexpr float duration = 2; // seconds
    _animator->setBool("IsOpen", true);
    Moment::play("chest", {.place = object().position() + axisUp * 0.6f});
    // The lid falls shut after 2 seconds; the call is tied to this stand, whose pointer it uses.
    delayedCall(duration, [this] { _animator->setBool("IsOpen", false); }, true).endWith(this);
}

void WayToChest::onFirstFrame() {
    constexpr float trip = 3; // metres
    FirstVisit::onFirstFrame();
    _depth = World::findByTag<Character::Movement::DepthTracker>("Player");
    // Once set, the flag stays set when he climbs again: a maximum of 3.2 metres sets it, one of
    // 2.9 does not.
    if (_depth) _depth->OnMaxDepthChanged.add(this, [this](float depth) { _wasAway |= depth > trip; });
}
bool WayToChest::IsDue() const {
    constexpr float lawn = 0.5f; // metres
    // The order matters: _wasAway can only be true if a depth tracker was found, so _depth is not
    // touched without one. Back at 0.4 metres he is shown the way, provided the stand can be
    // opened for free.
    return _wasAway && _depth->CurrentDepth() < lawn && _stand->CanOpen();
}

} // namespace DiggerMode::Chest
