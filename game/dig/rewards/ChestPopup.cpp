#include "game/dig/rewards/ChestPopup.h"

#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Shape.h"
#include "engine/ui/elements/Text.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/egg/FactoryRarity.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/shared/FactoryPrototype.h"
#include "game/hub/wallet/DataCurrency.h"

namespace DiggerMode::Chest {

DESCRIBE(ChestItemView) { NEEDED(_frame, _icon, _valueText, _chanceText, _ownedObject, _light) }
DESCRIBE(ChestPopup) {
    NEEDED(_titleText, _thumbnail, _list, _item, _rewardPopup, _btnClose, _btnOpen, _btnSkip, _btnOpenText,
           _btnSkipText, _btnSkipIcon)
    FIELDS(_popDuration, _stagger, _spinDuration, _finalRewardDelay, _winDuration, _spinCycles, _sfxStep)
}
DESCRIBE(PopupShowReward) { NEEDED(_lightDecoration, _iconReward, _textReward, _claimButton, _claimX2Button) }
DESCRIBE(StandChest) { NEEDED(_chest, _popup, _animator) }

void ChestItemView::Bind(const ChestReward& reward) {
    _frame->setCandy(FactoryRarity::Get(reward.Rarity).Frame);
    _icon->setSprite(reward.Thumbnail());
    _valueText->setText(reward.Desc());
    _chanceText->setText(UtilsNumber::FormatPoint(reward.UnlockChance * 100, 1) + "%");
    _ownedObject->setActive(reward.IsOwned());
}
void ChestItemView::SetLit(bool isLit) {
    _light->setActive(isLit);
    object().setLocalScale(vec3(1));
}
TweenStep ChestItemView::Grow(float scale, float duration) {
    return scaleTo(&object(), scale, duration).ease(Ease::OutBack);
}

void ChestPopup::Show(Ref<ChestDataSO> chest) {
    _chest = chest;
    ChestDataBase::LimitCooldown(chest->ID, chest->OpenDurationSecond);
    _titleText->setText(chest->Name);
    _thumbnail->setSprite(chest->Thumbnail);
    _btnOpen->_onClick.add(this, &ChestPopup::ButtonOpen_OnClick);
    _btnSkip->_onClick.add(this, &ChestPopup::ButtonSkip_OnClick);
    _btnSkipIcon->setSprite(chest->IsAd ? Sprite("video")
                                        : FactoryCurrency::GetInfo(chest->CurrencyType).ThumbnailSmall);
    _btnSkipText->setText(chest->IsAd ? "Open now" : chest->Price);
    _arrival = sequence().unscaled().endWith(this);
    for (const Ref<ChestReward>& reward : chest->Rewards) {
        Ref<ChestItemView> view = World::instantiate(_item, _list)->get<ChestItemView>();
        view->Bind(*reward);
        view->object().setLocalScale(vec3(0));
        _arrival.append(view->Grow(1, _popDuration)).interval(_stagger);
        if (!reward->IsOwned()) _claimable.push_back(view);
    }
    UpdateButtons();
}

void ChestPopup::UpdateButtons() {
    if (!_chest) return;
    const int64_t left = _chest->Waiting() ? 0 : ChestDataBase::GetRemaining(_chest->ID);
    _btnClose->setInteractable(!Popup()->isLocked());
    _btnOpen->setInteractable(!Popup()->isLocked() && left <= 0);
    _btnSkip->object().setActive(left > 0);
    _btnOpenText->setText(left <= 0 ? "Open" : format("{0:00}:{1:00}:{2:00}", left / 3600, left / 60 % 60, left % 60));
}

void ChestPopup::ButtonOpen_OnClick() {
    if (Popup()->isLocked()) return;
    if (const int index = _chest->Open(); index >= 0) StartSpinAnimation(index);
}

void ChestPopup::ButtonSkip_OnClick() {
    // Who has left the chest by the end of a video finds it ready.
    auto openNow = [self = Ref<ChestPopup>(this), chest = _chest] {
        ChestDataBase::SetCooldown(chest->ID, 0);
        if (self) self->ButtonOpen_OnClick();
    };
    if (_chest->IsAd)
        AdsHelper::WatchFor(openNow, "skip_chest");
    else if (Game::DataCurrency::pay(_chest->CurrencyType, _chest->PriceConverted()))
        openNow();
    else
        FactoryPrototype::CreateMoreGem();
}

// The light slows down on its last round. The popup is locked while it runs.
void ChestPopup::StartSpinAnimation(int index) {
    Popup()->setIsLocked(true);
    _arrival.complete();
    const int count = int(_claimable.size()), steps = index + _spinCycles * count + 1;
    Tween spin = sequence();
    for (int i = 0; i < steps; i++) {
        spin.call([this, lit = i % count] { Highlight(lit); });
        spin.interval(_spinDuration * (1 + 0.3f * float(std::max(0, i - (steps - count)))));
    }
    spin.interval(_finalRewardDelay);
    spin.append(_claimable[size_t(index)]->Grow(1.1f, _winDuration));
    constexpr float pause = 0.3f;
    spin.interval(pause).onComplete([this] { GiveReward(); });
    spin.unscaled().endWith(this);
}
void ChestPopup::Highlight(int index) {
    AudioManager::Play(_sfxStep, false);
    for (const Ref<ChestItemView>& view : _claimable) view->SetLit(view == _claimable[size_t(index)]);
    tween(_claimable[size_t(index)]->Grow(1.05f, _spinDuration / 2)).unscaled().endWith(this);
}

static Task<> reveal(Ref<ChestReward> won) {
    co_await Moment::over();
    won->Reveal();
}
void ChestPopup::GiveReward() {
    const Ref<ChestReward> won = _chest->Waiting();
    CloseForGood();
    OnOpen();
    if (won && won->Currency())
        PopupManager::Create(_rewardPopup)->get<PopupShowReward>()->Show(_chest);
    else if (_chest->Take())
        reveal(won).forget();
}

void PopupShowReward::Show(Ref<ChestDataSO> chest) {
    _chest = chest;
    const Ref<ChestReward> reward = chest->Waiting();
    _lightDecoration->setColor(FactoryRarity::Get(reward->Rarity).Glow);
    _iconReward->setSprite(reward->Thumbnail());
    _textReward->setText(reward->Value);
}
void PopupShowReward::onCreate() {
    _claimButton->_onClick.add(this, &PopupShowReward::OnClaimButtonClicked);
    _claimX2Button->_onClick.add(this, &PopupShowReward::OnClaimX2ButtonClicked);
    Popup()->onCloseStart.add(this, &PopupShowReward::OnClaimButtonClicked); // the back key takes it, too
}

static void claim(const Ref<ChestDataSO>& chest, vec3 from, int times = 1) {
    const Ref<ChestReward> reward = chest->Waiting();
    if (chest->Take(times)) reward->Fly(from, times);
}
void PopupShowReward::OnClaimButtonClicked() {
    if (!_chest) return;
    claim(std::exchange(_chest, nullptr), _iconReward->object().position());
    CloseForGood();
}
void PopupShowReward::OnClaimX2ButtonClicked() {
    if (!_chest) return;
    AdsHelper::ShowRewarded(
        [chest = std::exchange(_chest, nullptr), from = _iconReward->object().position()](bool isRewarded) {
            if (isRewarded) AdsHelper::Thank();
            claim(chest, from, isRewarded ? 2 : 1);
        },
        "x2_chest_reward");
    CloseForGood();
}

void StandChest::OnOpened(PopupPart& popup) {
    auto& chest = static_cast<ChestPopup&>(popup);
    chest.OnOpen.add(this, &StandChest::PlayAnimOpen);
    chest.Show(_chest);
}
void StandChest::PlayAnimOpen() {
    constexpr float duration = 2; // seconds
    _animator->setBool("IsOpen", true);
    Moment::play("chest", {.place = object().position() + axisUp * 0.6f});
    delayedCall(duration, [this] { _animator->setBool("IsOpen", false); }, true).endWith(this);
}

} // namespace DiggerMode::Chest
