#include "game/bubblegum/shop/ShopItemUIUpdater.h"

#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Slider.h"
#include "game/bubblegum/chewing/JumpHeightCalculator.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/bubblegum/shop/Prices.h"
#include "game/bubblegum/shop/RoomAhead.h"

namespace Game::Pelodrin::Shop {

using PlayerData::PlayerDataManager;

DESCRIBE(ShopItemUIUpdater) {
    NEEDED(purchaseButton, iconImage, priceIconImage, nameText, priceText, statusText, priceContainer)
    NEEDED(nextBuy)
}
DESCRIBE(ChewingGumShopItemUIUpdater) { NEEDED(strengthText) }
DESCRIBE(BubbleStorageShopItemUIUpdater) { NEEDED(leap, island) }

Event<Ref<Chewing::ChewingGumSO>> ChewingGumShopItemUIUpdater::OnChewingGumPreviewRequested;
Event<Ref<Chewing::BubbleStorageSO>> BubbleStorageShopItemUIUpdater::OnBubbleStoragePreviewRequested;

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
    priceIconImage->object().setActive(!price.empty());
    if (!price.empty()) priceIconImage->setSprite(price.begin()->first->IconSprite());
}

void ShopItemUIUpdater::UpdateButtonState() {
    const bool isEquipped = IsEquipped(), isOwned = isEquipped || PlayerDataManager::Instance()->GetItemCount(*_itemSO);
    priceContainer->setActive(!isOwned);
    ShowPriceColor(*priceText, _itemSO->Price());
    statusText->object().setActive(isOwned);
    statusText->setText(isEquipped ? "Equipped" : "Owned");
    statusText->setStyle(isEquipped ? "price" : "number"); // the green needs a dark rim
    statusText->setColor(isEquipped ? Color(1, 0, 1) : Color(0, 1, 0));
}

void ShopItemUIUpdater::SetNextBuy(bool isNext) { nextBuy->setActive(isNext); }

void ChewingGumShopItemUIUpdater::SetChewingGumData(Ref<Chewing::ChewingGumSO> gum) {
    strengthText->setText(format("+{}", gum->BubblesPerChew()));
    SetData(gum);
}
bool ChewingGumShopItemUIUpdater::IsEquipped() const {
    return PlayerDataManager::Instance()->CurrentChewingGum() == _itemSO;
}
void ChewingGumShopItemUIUpdater::OnItemClicked() {
    OnChewingGumPreviewRequested(refCast<Chewing::ChewingGumSO>(_itemSO));
}

void BubbleStorageShopItemUIUpdater::ShowLeap(const Ref<Chewing::BubbleStorageSO>& goal) {
    using Chewing::JumpHeightCalculator;
    leap->object().setActive(bool(goal));
    if (!goal) return;
    const int bubbles = refCast<Chewing::BubbleStorageSO>(_itemSO)->MaxBubbles();
    leap->setValue(float(JumpHeightCalculator::HeightFor(bubbles)) /
                   float(JumpHeightCalculator::HeightFor(goal->MaxBubbles())));
    RoomAhead::ShowIsland(*island, *goal, goal == _itemSO);
}
bool BubbleStorageShopItemUIUpdater::IsEquipped() const {
    return PlayerDataManager::Instance()->CurrentBubbleStorage() == _itemSO;
}
void BubbleStorageShopItemUIUpdater::OnItemClicked() {
    OnBubbleStoragePreviewRequested(refCast<Chewing::BubbleStorageSO>(_itemSO));
}

} // namespace Game::Pelodrin::Shop
