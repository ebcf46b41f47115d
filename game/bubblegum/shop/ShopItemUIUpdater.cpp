/*
 * Fills and updates one line of the shop. The setters of the two kinds write their strength and
 * then hand the item to the shared SetData, which draws the fixed parts once and the changing ones
 * for the first time. Later updates come from ShopItemUIManager, which calls UpdateButtonState and
 * then SetWorth on its lines. A click changes nothing in the line itself: it raises the static
 * event of its kind, and whoever listens decides what follows.
 */
#include "game/bubblegum/shop/ShopItemUIUpdater.h"

#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Shape.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/bubblegum/shop/Prices.h"
#include "game/toolkit/extensions/Numbers.h"

namespace Game::Pelodrin::Shop {

using PlayerData::PlayerDataManager;

DESCRIBE(ShopItemUIUpdater) {
    NEEDED(purchaseButton, iconImage, priceIconImage, nameText, priceText, statusText, priceContainer)
    NEEDED(strengthText, equippedMark, nextBuy)
    FIELDS(promise)
    OPERATIONS(SetupUI, UpdateButtonState)
    d.ignored("backGroundImage"); // the button has it
}
DESCRIBE(ChewingGumShopItemUIUpdater) {}
DESCRIBE(BubbleStorageShopItemUIUpdater) { NEEDED(island) }

// One event serves all lines of a kind, so a listener subscribes once, even before any line
// exists, and learns from the argument which item was tapped.
Event<Ref<Chewing::ChewingGumSO>> ChewingGumShopItemUIUpdater::OnChewingGumPreviewRequested;
Event<Ref<Chewing::BubbleStorageSO>> BubbleStorageShopItemUIUpdater::OnBubbleStoragePreviewRequested;

// The item must be stored first, because both calls below read it, the second also through
// IsEquipped.
void ShopItemUIUpdater::SetData(Ref<Items::ItemSO> item) {
    _itemSO = item;
    SetupUI();
    UpdateButtonState();
}

void ShopItemUIUpdater::SetupUI() {
    const Items::ItemAmounts& price = _itemSO->Price();
    iconImage->setSprite(_itemSO->IconSprite());
    nameText->setText(_itemSO->ItemName());
    priceText->setText(GetPriceText(price));
    // A free item has no first entry to take an icon from, so the icon is hidden and the text
    // alone says "Free".
    priceIconImage->object().setActive(!price.empty());
    if (!price.empty()) priceIconImage->setSprite(price.begin()->first->IconSprite());
}

// Needs an item, so it may run only after SetData. Price and status exclude each other: an item
// that is equipped or owned shows its status, any other its price.
void ShopItemUIUpdater::UpdateButtonState() {
    const bool isEquipped = IsEquipped(), isOwned = isEquipped || PlayerDataManager::Instance()->GetItemCount(*_itemSO);
    equippedMark->setActive(isEquipped);
    priceContainer->object().setActive(!isOwned);
    // The only part here that may be absent, hence the check.
    if (promise) promise->setActive(!isOwned);
    ShowPriceColor(*priceText, _itemSO->Price());
    statusText->object().setActive(isOwned);
    // For an item he doesn't own this writes "Owned" too, but into a text that was just hidden.
    ShowState(*statusText, isEquipped);
}

void ShopItemUIUpdater::SetWorth(bool isWorthBuying, bool isNext) {
    nextBuy->setActive(isNext);
    // Enabling concerns the tag's shape, while UpdateButtonState switches its whole object. An
    // owned item therefore shows no tag, whatever is passed here.
    priceContainer->setEnabled(isWorthBuying);
}

void ChewingGumShopItemUIUpdater::SetChewingGumData(Ref<Chewing::ChewingGumSO> gum) {
    strengthText->setText(format("+{}", gum->BubblesPerChew()));
    SetData(gum);
}
bool ChewingGumShopItemUIUpdater::IsEquipped() const {
    return PlayerDataManager::Instance()->CurrentChewingGum() == _itemSO;
}
void ChewingGumShopItemUIUpdater::OnItemClicked() {
    // The base keeps the item by its general type. The cast back holds because SetChewingGumData
    // is the only way in for this kind.
    OnChewingGumPreviewRequested(refCast<Chewing::ChewingGumSO>(_itemSO));
}

void BubbleStorageShopItemUIUpdater::SetBubbleStorageData(Ref<Chewing::BubbleStorageSO> storage) {
    strengthText->setText(Jorrin::JorrinFramework::ExtensionMethods::ToShorthand(storage->MaxBubbles(), 1));
    // The island's picture is switched both ways, so a line that is given another storage doesn't
    // keep the old one.
    island->object().setActive(bool(storage->Reaches()));
    if (storage->Reaches()) island->setSprite(storage->Reaches()->IconSprite());
    SetData(storage);
}
bool BubbleStorageShopItemUIUpdater::IsEquipped() const {
    return PlayerDataManager::Instance()->CurrentBubbleStorage() == _itemSO;
}
void BubbleStorageShopItemUIUpdater::OnItemClicked() {
    OnBubbleStoragePreviewRequested(refCast<Chewing::BubbleStorageSO>(_itemSO));
}

} // namespace Game::Pelodrin::Shop
