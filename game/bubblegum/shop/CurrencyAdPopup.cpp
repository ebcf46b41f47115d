/*
 * Offers coins or gems for a video and pays them out. Show notes the item and fills the popup,
 * ShowAds plays the video, and Reward books the amount, tells onCollected and clears the item. The
 * amounts are those of the last island given to UpdateCurrentCurrencyAmounts, which should come
 * before Show.
 */
#include "game/bubblegum/shop/CurrencyAdPopup.h"

#include "engine/ui/elements/Image.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/toolkit/extensions/Numbers.h"

namespace Game::Pelodrin {

DESCRIBE(CurrencyAdPopup) {
    NEEDED(titleText, descriptionText, coinIcon, gemIcon, currencyIcon, watchButton, coinSO, gemSO, popupAnimator)
    NEEDED(_currencyAmounts)
    FIELDS(onCollected)
    OPERATIONS(Show, ShowAds, UpdateCurrentCurrencyAmounts)
    d.ignored("coinCollectedVisual", "gemCollectedVisual"); // they hear of it by onCollected
}

void CurrencyAdPopup::UpdateCurrentCurrencyAmounts(Ref<Items::ItemSO> island) {
    // An island without an entry keeps the amounts of the one before and is logged; a null one
    // keeps them silently.
    if (const ivec2* amounts = _currencyAmounts.find(island))
        _currentCurrencyAmounts = *amounts;
    else if (island)
        logWarning("No currency amounts set for item: " + island->ItemName());
}

void CurrencyAdPopup::Show(Ref<Items::ItemSO> item) {
    _currentItem = item;
    // A damaged save may not know the last island: then the first one's count.
    if (_currentCurrencyAmounts == ivec2(0)) _currentCurrencyAmounts = _currencyAmounts.begin()->second;
    // Whatever isn't coins takes the gem count: with amounts of 5 and 200, coins give 200 and
    // anything else 5.
    const int amount = item == coinSO ? _currentCurrencyAmounts.y : _currentCurrencyAmounts.x;
    titleText->setText(format("Free {}!", item->ItemName()));
    descriptionText->setText("+" + Jorrin::JorrinFramework::ExtensionMethods::ToShorthand(amount, 1));
    currencyIcon->setSprite(item->IconSprite());
    coinIcon->setActive(item == coinSO);
    gemIcon->setActive(item == gemSO);
    popupAnimator->Show(true);
}

void CurrencyAdPopup::ShowAds() {
    if (!_currentItem) return logError("No item set for the CurrencyAdPopup.");
    watchButton->setInteractable(false);
    // Item and amount are fixed before the video, so a later Show or a new island can't change
    // what it pays.
    const int amount = _currentItem == coinSO ? _currentCurrencyAmounts.y : _currentCurrencyAmounts.x;
    AdsHelper::ShowRewarded(
        [self = Ref<CurrencyAdPopup>(this), item = _currentItem, amount](bool rewarded) {
            // If the popup is gone when the video ends, the player still receives what he earned,
            // only without the popup's part in it.
            if (!self) return rewarded ? PlayerData::PlayerDataManager::Receive(item, amount) : void();
            // Opened again after a failed video as well, so he can try once more. While one is
            // asked for, it stays shut against a second request.
            self->watchButton->setInteractable(true);
            if (rewarded) self->Reward(item, amount);
        },
        "Currency_Button");
}

void CurrencyAdPopup::Reward(Ref<Items::ItemSO> item, int64_t amount) {
    popupAnimator->Hide(true);
    PlayerData::PlayerDataManager::Instance()->AddToInventory(item, amount);
    // Told after the inventory has been filled, so listeners find the new amount there.
    onCollected(item, amount);
    _currentItem = nullptr;
}

} // namespace Game::Pelodrin
