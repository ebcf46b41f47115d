// The lines of the shop: each a gum or a storage, with its price until the player owns it.
#pragma once
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Text.h"
#include "game/bubblegum/items/Chewables.h"

class Image;
class Slider;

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
    void SetChewingGumData(Ref<Chewing::ChewingGumSO> gum);

    bool IsEquipped() const override;

private:
    void OnItemClicked() override;

    Ref<Text> strengthText;
};

class BubbleStorageShopItemUIUpdater : public ShopItemUIUpdater {
    COMPONENT(BubbleStorageShopItemUIUpdater, ShopItemUIUpdater)
public:
    static Event<Ref<Chewing::BubbleStorageSO>> OnBubbleStoragePreviewRequested; // of any line
    void SetBubbleStorageData(Ref<Chewing::BubbleStorageSO> storage) { SetData(storage); }
    void ShowLeap(const Ref<Chewing::BubbleStorageSO>& goal); // how near a full one comes to the island of that one

    bool IsEquipped() const override;

private:
    void OnItemClicked() override;

    Ref<Slider> leap;
    Ref<Image> island;
};

} // namespace Game::Pelodrin::Shop
