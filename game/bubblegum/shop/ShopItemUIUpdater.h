// The lines of the shop: each a gum or a storage, with its price until the player owns it.
#pragma once
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Text.h"
#include "game/bubblegum/items/Chewables.h"

class Image;

namespace Game::Pelodrin::Shop {

class ShopItemUIUpdater : public Component {
    COMPONENT(ShopItemUIUpdater, Component)
public:
    void SetupUI(); // what never changes: picture, name and price
    void UpdateButtonState();
    void SetNextBuy(bool isNext); // points here
    virtual bool IsEquipped() const = 0;

protected:
    void SetData(Ref<Items::ItemSO> item);
    virtual void OnItemClicked() = 0;
    Ref<Items::ItemSO> _itemSO;

private:
    void onFirstFrame() override { purchaseButton->_onClick.add(this, &ShopItemUIUpdater::OnItemClicked); }

    Ref<Button> purchaseButton;
    Ref<Image> iconImage, priceIconImage;
    Ref<Text> nameText, priceText, statusText;
    Ref<SceneObject> priceContainer, nextBuy;
};

class ChewingGumShopItemUIUpdater : public ShopItemUIUpdater {
    COMPONENT(ChewingGumShopItemUIUpdater, ShopItemUIUpdater)
public:
    static Event<Ref<Chewing::ChewingGumSO>> OnChewingGumPreviewRequested; // of any line
    void SetChewingGumData(Ref<Chewing::ChewingGumSO> gum) { SetData(gum); }

    bool IsEquipped() const override;

private:
    void OnItemClicked() override;
};

class BubbleStorageShopItemUIUpdater : public ShopItemUIUpdater {
    COMPONENT(BubbleStorageShopItemUIUpdater, ShopItemUIUpdater)
public:
    static Event<Ref<Chewing::BubbleStorageSO>> OnBubbleStoragePreviewRequested; // of any line
    void SetBubbleStorageData(Ref<Chewing::BubbleStorageSO> storage) { SetData(storage); }

    bool IsEquipped() const override;

private:
    void OnItemClicked() override;
};

} // namespace Game::Pelodrin::Shop
