/*
 * Shows one gum or storage with its price and state, and carries out the press on its button. Both
 * kinds run through the same Display, which derives everything visible from what the player owns,
 * wears and can pay. A press equips what is owned, otherwise tries to buy it, and otherwise offers
 * the missing currency. After a purchase GoOn waits for the celebration to end, then either
 * reports that nothing more can be bought or leads on to the next purchase.
 */
#include "game/bubblegum/shop/ShopItemPreview.h"

#include "engine/ui/elements/Shape.h"
#include "game/bubblegum/player/NextSteps.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/bubblegum/shop/CurrencyAdPopup.h"
#include "game/bubblegum/shop/Prices.h"
#include "game/bubblegum/shop/ShopItemUIManager.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/lessons/HandHint.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/shared/ButtonAnswer.h"
#include "game/market/goods/PurchaseMoment.h"
#include "game/market/goods/SavedUp.h"

namespace Game::Pelodrin::Shop {

using PlayerData::PlayerDataManager;

DESCRIBE(ShopItemPreview) {
    NEEDED(actionButton, actionButtonImage, actionButtonText, itemName, itemDescription, itemPrice, itemStatus)
    NEEDED(itemIcon, itemPriceIcon, priceContainer, equippedMark, currencyAdPopup)
    NEEDED(enabledButtonSprite, equipButtonSprite, saved, buyHint)
    FIELDS(onSpent, onCelebrated)
    OPERATIONS(UpdateCurrentDisplay, RefreshDisplay, OnActionButtonClicked)
    d.ignored("disabledButtonSprite"); // buttons dim by themselves
}

// Clearing the other kind keeps at most one of the two set, which UpdateCurrentDisplay and the
// button rely on to know what is shown.
void ShopItemPreview::DisplayChewingGum(Ref<Chewing::ChewingGumSO> gum) {
    _currentChewingGum = gum;
    _currentBubbleStorage = nullptr;
    Display(*gum, PlayerDataManager::Instance()->CurrentChewingGum() == gum);
}
void ShopItemPreview::DisplayBubbleStorage(Ref<Chewing::BubbleStorageSO> storage) {
    _currentBubbleStorage = storage;
    _currentChewingGum = nullptr;
    Display(*storage, PlayerDataManager::Instance()->CurrentBubbleStorage() == storage);
}
// Before anything was chosen this does nothing, and IsPayable stays false.
void ShopItemPreview::UpdateCurrentDisplay() {
    if (_currentChewingGum) DisplayChewingGum(_currentChewingGum);
    if (_currentBubbleStorage) DisplayBubbleStorage(_currentBubbleStorage);
}

void ShopItemPreview::Display(const Items::ItemSO& item, bool isEquipped) {
    itemName->setText(item.ItemName());
    itemDescription->setText(item.Description());
    itemIcon->setSprite(item.IconSprite());

    // What is in use counts as owned even if the item count is zero, so it never shows a price.
    const bool isOwned = isEquipped || PlayerDataManager::Instance()->GetItemCount(item);
    itemStatus->object().setActive(isOwned);
    itemStatus->setText(isEquipped ? "Equipped" : "Owned");
    equippedMark->setActive(isEquipped);
    priceContainer->setActive(!isOwned);
    itemPrice->setText(GetFullPriceText(item.Price()));
    ShowPriceColor(*itemPrice, item.Price());
    itemPriceIcon->object().setActive(!item.Price().empty());
    // The icon is that of the first item in the price, even when there are several. An empty price
    // has no first entry, hence the check.
    if (!item.Price().empty()) itemPriceIcon->setSprite(item.Price().begin()->first->IconSprite());

    actionButton->object().setActive(!isEquipped);
    // Payable means not owned and affordable. The hint follows it directly, and the savings show
    // only for an item that is neither owned nor payable. ShopItemUIManager reads it too, to keep
    // its own hands out of the list.
    _isPayable = !isOwned && PlayerDataManager::Instance()->CanAfford(item.Price());
    buyHint->ShowWhile(_isPayable);
    saved->object().setActive(!isOwned && !_isPayable);
    saved->ShowPart(PlayerDataManager::Instance()->SavedFor(item.Price()));
    actionButtonText->setText(isOwned ? "Equip" : "Buy");
    actionButtonImage->setCandy((isOwned ? equipButtonSprite : enabledButtonSprite).name);
}

// Only the first amount of the price counts: 999 gives rank 0, 1000 gives 1 and 100000 gives 2. A
// free item has rank 0.
static int RankOf(const Items::ItemSO& item) {
    constexpr int better = 1000, best = 100000; // coins
    const auto cost = item.Price().empty() ? 0 : item.Price().begin()->second;
    return int(cost >= better) + int(cost >= best);
}

Task<> ShopItemPreview::GoOn() {
    // Decided once, before the wait, so that onSpent and onCelebrated come as a pair even if the
    // player's means change during the celebration.
    const bool isSpent = !NextSteps::Storage() && !NextSteps::Gum();
    if (isSpent) onSpent(); // now, or the window would come back only to close
    co_await Moment::over();
    if (isSpent)
        onCelebrated();
    else if (object().active()) // he hasn't left
        ShopItemUIManager::Instance()->ShowWhatToBuy();
}

void ShopItemPreview::OnActionButtonClicked() {
    Ref<PlayerDataManager> player = PlayerDataManager::Instance();
    const Ref<Items::ItemSO> item =
        _currentChewingGum ? Ref<Items::ItemSO>(_currentChewingGum) : Ref<Items::ItemSO>(_currentBubbleStorage);
    if (!player || !item) return;
    // Ownership is asked first, so a press on an owned item equips it and can't pay for it a
    // second time.
    if (player->GetItemCount(*item)) {
        _currentChewingGum ? player->EquipChewingGum(_currentChewingGum)
                           : player->EquipBubbleStorage(_currentBubbleStorage);
        return logInfo(format("Successfully equipped {}!", item->ItemName()));
    }
    if (_currentChewingGum ? player->UpgradeChewingGum(_currentChewingGum)
                           : player->UpgradeBubbleStorage(_currentBubbleStorage)) {
        ButtonAnswer::Bought(itemIcon->object()); // the button is gone by now
        constexpr float before = 10;              // degrees: further aside, the wall of the stall fills the picture
        // The moment has to start before GoOn, which waits for its end.
        Moment::play(purchaseMoment(RankOf(*item)),
                     {.words = item->ItemName(), .thing = Moment::thingOn(item->IconSprite()), .turn = before});
        GoOn().forget();
        return AdsHelper::LogEvent("PLD_Purchase_" + item->ItemName());
    }
    // As in the display, the first item of the price stands for the currency that is short.
    currencyAdPopup->Show(item->Price().begin()->first);
    logInfo(format("Failed to purchase {} - insufficient funds", item->ItemName()));
}

} // namespace Game::Pelodrin::Shop
