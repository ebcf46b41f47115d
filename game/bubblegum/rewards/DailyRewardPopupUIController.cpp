/*
 * Takes a prize from its entrance to the player's choice and out again. ShowPopup resets
 * everything and builds one timed sequence; Claim tells the subscriber how many shares are taken,
 * and SendHome hides the popup and offers the items to the homes. The subscriber does the paying,
 * except when an ad answers too late for its popup: then Add pays directly. The number in _offer
 * decides which of the two applies.
 */
#include "game/bubblegum/rewards/DailyRewardPopupUIController.h"

#include "engine/scene/Template.h"
#include "engine/ui/UiTweens.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/hub/ads/AdsHelper.h"

namespace Game::Pelodrin::DailyReward {

DESCRIBE(DailyRewardPopupUIController) {
    NEEDED(rewardItemUIUpdaterPrototype, gridLayoutContainer, canvasGroup, claimButton, claimWithAdButton)
    NEEDED(auraImage, x2Text, title)
    FIELDS(closedChest, openedChest, homes)
    OPERATIONS(HidePopup, UnsubscribeAllFromClaimButton)
}

void DailyRewardPopupUIController::onCreate() {
    // Has to be read before BeginAnew sets the scale to zero, or the text would later grow to
    // nothing.
    _initialTextScale = x2Text->localScale();
    claimButton->_onClick.add(this, [this] { Claim(1); });
    claimWithAdButton->_onClick.add(this, &DailyRewardPopupUIController::ClaimWithAd);
    BeginAnew();
}

// The state before any entrance, restored at creation, before each show and after each hide. It
// leaves _isInChest alone, so a chest chosen just before ShowPopup survives the reset.
void DailyRewardPopupUIController::BeginAnew() {
    for (Ref<SceneObject> icon : gridLayoutContainer->children()) World::destroy(icon);
    gridLayoutContainer->setActive(true);
    canvasGroup->object().setActive(false);
    canvasGroup->setAlpha(0);
    for (Ref<SceneObject> hidden :
         {Ref<SceneObject>(&claimButton->object()), Ref<SceneObject>(&claimWithAdButton->object()), auraImage, x2Text})
        hidden->setLocalScale(vec3(0));
    x2Text->setActive(false);
    title->setLocalScale(vec3(1));
    for (Ref<Image> chest : {closedChest, openedChest})
        if (chest) chest->object().setLocalScale(vec3(0));
    SetClickable(true);
}

void DailyRewardPopupUIController::SetClickable(bool clickable) {
    claimButton->setInteractable(clickable);
    claimWithAdButton->setInteractable(clickable);
}

// Call it before ShowPopup, which uses the flag up: the next popup comes without a chest unless
// this is called again. Without both chest images it does nothing.
void DailyRewardPopupUIController::SetChest(const Sprite& closed, const Sprite& opened) {
    _isInChest = closedChest && openedChest;
    if (!_isInChest) return;
    closedChest->setSprite(closed);
    openedChest->setSprite(opened);
}

void DailyRewardPopupUIController::ShowPopup(const Items::ItemAmounts& rewardItems) {
    // A hide that is still running ends in BeginAnew, which would wipe out the new popup, so the
    // old sequence goes first.
    _tween.kill();
    BeginAnew();
    for (const Ref<PrizeHome>& home : homes) home->Await(rewardItems);
    _prize.clear();
    // From here on the answer to an ad asked for by an earlier prize no longer matches and goes to
    // Add.
    _offer++;
    canvasGroup->object().setActive(true);
    _tween = sequence();
    _tween.append(scaleTo(auraImage, 1, 0.5f).ease(Ease::OutBack));
    _tween.join(fadeTo(canvasGroup, 1, 0.3f).ease(Ease::OutCubic));
    // The moment at which the next thing appears. Three items start at 0.2, 0.5 and 0.8 seconds,
    // and the buttons follow at 1.1.
    float at = 0.2f;
    if (std::exchange(_isInChest, false)) { // it jumps forward, bursts open, and is gone when it is empty
        const Ref<SceneObject> closed = &closedChest->object(), opened = &openedChest->object();
        _tween.insert(0, scaleTo(closed, 1, at).ease(Ease::OutBack));
        // These two take no time: the closed chest is swapped for the opened one at 0.2 seconds,
        // just as the first icon starts to grow.
        _tween.insert(at, scaleTo(closed, 0, 0));
        _tween.insert(at, scaleTo(opened, 1, 0));
        _tween.insert(at, punchScale(opened, vec3(0.16f), 0.4f, 5));
        _tween.insert(at + 0.4f, scaleTo(opened, 0, 0.3f).ease(Ease::InBack));
    }
    for (auto& [item, amount] : rewardItems) {
        _prize.emplace_back(item, amount);
        auto icon = World::instantiate(rewardItemUIUpdaterPrototype, gridLayoutContainer);
        icon->setSiblingIndex(0);
        auto display = icon->get<Jorrin::JorrinFramework::ItemIconUIUpdater>();
        if (refCast<Pets::PetSO>(item))
            display->UpdateUI(item->IconSprite(), item->ItemName()); // nobody counts a friend
        else
            display->UpdateUI(item->IconSprite(), int(amount));
        icon->setLocalScale(vec3(0));
        _tween.insert(at, scaleTo(icon, 1, 0.3f).ease(Ease::OutBack));
        at += 0.3f;
    }
    for (Ref<Button> button : {claimButton, claimWithAdButton})
        _tween.insert(at, scaleTo(&button->object(), 1, 0.2f).ease(Ease::OutBack));
}

// Who took it once or has left, and sees the video after all, gets what is missing.
void DailyRewardPopupUIController::Add(const Prize& prize) {
    AdsHelper::Thank();
    // The prize is one share as shown, not multiplied: who has already taken 50 gets another 50,
    // which makes the promised 100.
    for (auto& [item, amount] : prize) PlayerData::PlayerDataManager::Receive(item, amount);
}

// Both buttons rest from the first press on: nothing is taken twice.
void DailyRewardPopupUIController::Claim(int multiplier) {
    SetClickable(false);
    // An ad that answers after this finds another number, so it cannot claim the same prize again
    // through the popup.
    _offer++;
    // The subscribers are taken out before they are called, so each hears of one claim, and one
    // added during the call is kept for the next.
    std::exchange(_onClaim, {})(multiplier);
    if (multiplier == 1) return SendHome(1);
    x2Text->setActive(true);
    tween(scaleTo(x2Text, _initialTextScale, 0.2f).ease(Ease::OutBack));
    delayedCall(1, [this] { SendHome(2); }, true).endWith(this);
}

// One home that takes its item hides the whole container, the other icons with it. BeginAnew turns
// it on again once the popup has faded.
void DailyRewardPopupUIController::SendHome(int multiplier) {
    HidePopup();
    for (auto& [item, amount] : _prize)
        for (const Ref<PrizeHome>& home : homes)
            if (home->Take(item, amount * multiplier)) gridLayoutContainer->setActive(false);
}

void DailyRewardPopupUIController::ClaimWithAd() {
    SetClickable(false);
    // The prize and its number are copied when the ad is asked for, because the popup may be gone
    // or show something else when the answer comes. If it still shows the same offer, a watched ad
    // claims two shares and a failed one frees the buttons.
    AdsHelper::ShowRewarded(
        [self = Ref<Self>(this), prize = _prize, offer = _offer](bool earned) {
            if (!self || self->_offer != offer) return earned ? Add(prize) : void();
            if (earned) return self->Claim(2);
            self->SetClickable(true);
            self->claimWithAdButton->shakeHead();
        },
        "DailyRewardClaimX2_Button");
}

void DailyRewardPopupUIController::HidePopup() {
    _tween.kill(true);
    _tween = sequence().append(fadeTo(canvasGroup, 0, 0.3f).ease(Ease::InCubic));
    // Words go first: nobody could read them over those of the window behind.
    for (const Ref<SceneObject>& said :
         {title, x2Text, Ref<SceneObject>(&claimButton->object()), Ref<SceneObject>(&claimWithAdButton->object())})
        _tween.insert(0, scaleTo(said, 0, 0.14f).ease(Ease::InBack));
    // The popup stays active until the fade is over; then BeginAnew switches it off and gives the
    // title its size back for the next show.
    _tween.onComplete([this] { BeginAnew(); }).endWith(this);
}

} // namespace Game::Pelodrin::DailyReward
