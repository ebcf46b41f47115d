// The lines of the shop: each a gum or a storage, with its price until the player owns it.
#pragma once
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Text.h"
#include "game/bubblegum/items/Chewables.h"

class Image;
class Shape;

namespace Game::Pelodrin::Shop {

class ShopItemUIUpdater : public Component {
    COMPONENT(ShopItemUIUpdater, Component)
public:
    void SetupUI(); // what never changes: picture, name and price
    void UpdateButtonState();
    void SetWorth(bool isWorthBuying, bool isNext); // one of them is pointed at
    virtual bool IsEquipped() const = 0;

protected:
    void SetData(Ref<Items::ItemSO> item);
    virtual void OnItemClicked() = 0;
    Ref<Text> strengthText; // in bubbles
    Ref<Items::ItemSO> _itemSO;

private:
    void onFirstFrame() override { purchaseButton->_onClick.add(this, &ShopItemUIUpdater::OnItemClicked); }

    Ref<Button> purchaseButton;
    Ref<Image> iconImage, priceIconImage;
    Ref<Text> nameText, priceText, statusText;
    Ref<SceneObject> equippedMark, nextBuy;
    Ref<SceneObject> promise;  // how far it will bring him, until he has it; or none
    Ref<Shape> priceContainer; // a green tag while it is worth buying
};

class ChewingGumShopItemUIUpdater : public ShopItemUIUpdater {
    COMPONENT(ChewingGumShopItemUIUpdater, ShopItemUIUpdater)
public:
    static Event<Ref<Chewing::ChewingGumSO>> OnChewingGumPreviewRequested; // of any line
    void SetChewingGumData(Ref<Chewing::ChewingGumSO> gum);

    bool IsEquipped() const override;

private:
    void OnItemClicked() override;
};

class BubbleStorageShopItemUIUpdater : public ShopItemUIUpdater {
    COMPONENT(BubbleStorageShopItemUIUpdater, ShopItemUIUpdater)
public:
    static Event<Ref<Chewing::BubbleStorageSO>> OnBubbleStoragePreviewRequested; // of any line
    void SetBubbleStorageData(Ref<Chewing::BubbleStorageSO> storage);

    bool IsEquipped() const override;

private:
    void OnItemClicked() override;

    Ref<Image> island; // that a full one is the first to reach
};

} // namespace Game::Pelodrin::Shop
