/*
 * Turns the states held by the manager into chests, calendar cards and a mark, and leads clicks to
 * the popup. A view redraws through ShowStates whenever the manager raises OnClaimed. ShowPopup
 * subscribes a callback that claims the day by its index, so a gift is paid when the popup is
 * answered and not when it opens. Missed days on the calendar go another way: an ad first, then
 * the gift at once, then a popup that can double it.
 */
#include "game/bubblegum/rewards/DailyRewardViews.h"

#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Text.h"
#include "game/bubblegum/items/PetSO.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/sdk/ads/TavroAdsSdk.h"

namespace Game::Pelodrin::DailyReward {

DESCRIBE(DailyRewardView) { NEEDED(rewardManager, dailyRewardPopupUIController, claimAudioCue) }
DESCRIBE(DailyRewardChestUI) {
    NEEDED(chestButtons, chestImages, chestParticleEffects, chestPrizes, chestOpenedSprites, today, progressSlider)
    OPERATIONS(UpdateChestButtons, UpdateSlider)
}
DESCRIBE(DailyRewardDayUIUpdater) {
    NEEDED(dayNumberText, countText, iconImage, lockedBackground, claimableBackground, claimedEffect, adIcon)
    NEEDED(claimButton)
    d.ignored("backgroundImage"); // it never changes
}
DESCRIBE(DailyRewardUIManager) {
    NEEDED(dayUIElements)
    OPERATIONS(UpdateUIs)
}
DESCRIBE(DailyRewardNotifier) {
    NEEDED(dailyRewardManager7days, notificationIcon)
    OPERATIONS(UpdateNotificationIcon)
    d.ignored("auraTransform"); // it turns by itself
}

void DailyRewardView::onFirstFrame() {
    rewardManager->OnClaimed.add(this, [this] { ShowStates(); });
}

void DailyRewardView::ShowPopup(int index, bool hasIt) {
    claimAudioCue->PlayAudioCue();
    dailyRewardPopupUIController->ShowPopup(rewardManager->DayRewards()[size_t(index)].RewardItems);
    // A popup replaced before it was answered leaves its callback behind, and without this line
    // that day would be claimed together with the new one.
    dailyRewardPopupUIController->UnsubscribeAllFromClaimButton();
    // Who has the gift already is owed one share less: multiplier 1 adds nothing and 2 adds one
    // share. ClaimReward would refuse here, as the day is already Claimed.
    dailyRewardPopupUIController->SubscribeToClaimButton([this, index, hasIt](int multiplier) {
        hasIt ? rewardManager->ClaimRewardAtIndex(index, multiplier - 1)
              : rewardManager->ClaimReward(index, multiplier);
    });
}

// ---- chests ----

void DailyRewardChestUI::onFirstFrame() {
    DailyRewardView::onFirstFrame();
    // Must run before ShowStates, which puts opened sprites on the images of claimed chests and
    // reads the closed ones from this list.
    for (Ref<Image> chest : chestImages) _chestClosedSprites.push_back(chest->sprite());
    progressSlider->setRange(0, float(rewardManager->DayRewards().size()));
    ShowStates();
    for (size_t i = 0; i < Count(); i++) {
        for (auto& [item, amount] : rewardManager->DayRewards()[i].RewardItems)
            chestPrizes[i]->UpdateUI(item->IconSprite(), refCast<Pets::PetSO>(item) ? 0 : int(amount));
        chestButtons[i]->_onClick.add(this, [this, i] {
            // Comes before ShowPopup, since the chest has to be known when the sequence is built.
            dailyRewardPopupUIController->SetChest(_chestClosedSprites[i], chestOpenedSprites[i]);
            ShowPopup(int(i));
        });
    }
}

void DailyRewardChestUI::ShowStates() {
    UpdateChestButtons();
    UpdateSlider();
}

// The shortest list decides, so one index fits them all: with 7 days but 6 prize displays, 6
// chests are used. The closed sprites are not counted, as they are copied from chestImages in the
// first frame.
size_t DailyRewardChestUI::Count() const {
    return std::min({chestButtons.size(), rewardManager->DayRewards().size(), chestParticleEffects.size(),
                     chestImages.size(), chestPrizes.size(), chestOpenedSprites.size()});
}

void DailyRewardChestUI::UpdateChestButtons() {
    // Off until a claimable chest is found, so it stays hidden once today's gift is taken.
    today->setActive(false);
    for (size_t i = 0; i < Count(); i++) {
        const DayState state = rewardManager->GetDayState(int(i));
        // A missed chest opens like today's, without an ad; the calendar is stricter.
        const bool opens = state == DayState::Claimable || state == DayState::Missed;
        chestButtons[i]->setInteractable(opens);
        chestParticleEffects[i]->setActive(opens);
        chestPrizes[i]->object().setActive(state != DayState::Claimed);
        chestImages[i]->setSprite((state == DayState::Claimed ? chestOpenedSprites : _chestClosedSprites)[i]);
        if (state != DayState::Claimable) continue;
        today->setParent(&chestButtons[i]->object(), false);
        today->setActive(true);
    }
}

void DailyRewardChestUI::UpdateSlider() {
    auto behindUs = [this](const DayRewardItem& reward) { return reward.day <= rewardManager->CurrentDay(); };
    // Counts the days reached, claimed or not: on day 3 of a list numbered 1 to 7 the slider
    // stands at 3.
    progressSlider->setValue(float(std::ranges::count_if(rewardManager->DayRewards(), behindUs)));
}

// ---- calendar ----

void DailyRewardDayUIUpdater::UpdateDay(int dayNumber, DayState state) {
    dayNumberText->setText(format("Day {}", dayNumber));
    const bool opens = state == DayState::Claimable || state == DayState::Missed;
    // Claimed and missed cards share this background with locked ones; the claimed effect or the
    // ad icon tells them apart.
    lockedBackground->setActive(state != DayState::Claimable);
    claimableBackground->setActive(state == DayState::Claimable);
    claimedEffect->setActive(state == DayState::Claimed);
    adIcon->setActive(state == DayState::Missed);
    claimButton->setInteractable(opens);
}

// With no items the icon gets an empty sprite and the count no text. An amount of zero or less
// leaves the text empty too.
void DailyRewardDayUIUpdater::UpdateRewardDisplay(const Items::ItemAmounts& rewardItems) {
    const bool any = !rewardItems.empty();
    iconImage->setSprite(any ? rewardItems.begin()->first->IconSprite() : Sprite());
    countText->setText(any && rewardItems.begin()->second > 0 ? std::to_string(rewardItems.begin()->second) : "");
}

void DailyRewardUIManager::onFirstFrame() {
    DailyRewardView::onFirstFrame();
    // Cards beyond the last day are dropped from the list, so the loops below can use one index
    // for cards and days.
    dayUIElements.resize(std::min(dayUIElements.size(), rewardManager->DayRewards().size()));
    UpdateUIs();
    for (size_t i = 0; i < dayUIElements.size(); i++) {
        dayUIElements[i]->UpdateRewardDisplay(rewardManager->DayRewards()[i].RewardItems);
        dayUIElements[i]->ClaimButton()->_onClick.add(this, [this, i] { Claim(int(i)); });
    }
}

void DailyRewardUIManager::UpdateUIs() {
    for (size_t i = 0; i < dayUIElements.size(); i++)
        dayUIElements[i]->UpdateDay(rewardManager->DayRewards()[i].day, rewardManager->GetDayState(int(i)));
}

void DailyRewardUIManager::Claim(int index) {
    // Any day that is not missed goes straight to the popup and is paid there. The buttons of
    // locked and claimed days are off, so a click comes from today's.
    if (rewardManager->GetDayState(index) != DayState::Missed) return ShowPopup(index);
    dayUIElements[size_t(index)]->ClaimButton()->setInteractable(false); // until the ad has answered
    // The gift is prepared before the ad starts and does not need this view, so a watched ad pays
    // even if the calendar has been closed meanwhile.
    AdsHelper::ShowRewarded(
        [self = Ref<Self>(this), index, give = rewardManager->LateGift(index)](bool earned) {
            if (earned) give(); // whatever comes between him and the button that takes it
            if (!self) return;
            // The late gift raises no OnClaimed, so the cards are redrawn by hand. After a failed
            // ad the day is still Missed, and this turns its button on again.
            self->UpdateUIs();
            if (earned)
                self->ShowPopup(index, true);
            else
                self->dayUIElements[size_t(index)]->ClaimButton()->shakeHead();
        },
        "PLD_DailyRewardClaimMissed_Button");
}

// ---- the mark ----

void DailyRewardNotifier::onFirstFrame() {
    TavroAdsSdk::InitAds();
    dailyRewardManager7days->OnClaimed.add(this, &DailyRewardNotifier::UpdateNotificationIcon);
    UpdateNotificationIcon();
}

// Stops at the first claimable day; reaching count means there is none and the mark goes out.
// Missed days do not light it. The log gives the place in the list plus one, not the day field.
void DailyRewardNotifier::UpdateNotificationIcon() {
    const int count = int(dailyRewardManager7days->DayRewards().size());
    int i = 0;
    while (i < count && dailyRewardManager7days->GetDayState(i) != DayState::Claimable) i++;
    notificationIcon->setActive(i < count);
    if (i < count) logInfo(format("DailyRewardNotifier: Day {} is claimable.", i + 1));
}

} // namespace Game::Pelodrin::DailyReward
