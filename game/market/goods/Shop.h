// The popup that sells one kind of goods: a list of all of them, and a panel with the one that is chosen.
//
//   class PickaxeShop : public Shop {
//       COMPONENT(PickaxeShop, Shop)
//       GoodsList& Goods() const override { return Asset::only<PickaxeFactory>(); }
//       ShopTalk Talk() const override { ... }
//       void OnClosed() override { AdsHelper::ShowInterstitialBreak(...); }
//   };
//
// Its template extends market/shop, or market/shop_cards for what is worn.
#pragma once
#include "game/market/goods/GoodsList.h"
#include "game/market/goods/MarketPopup.h"
#include "game/market/goods/ShopTalk.h"

class ScrollView;

class Shop : public MarketPopup {
    COMPONENT(Shop, MarketPopup)
public:
    virtual GoodsList& Goods() const = 0;
    virtual ShopTalk Talk() const = 0;
    // Set from afar: whether goods are sold in their order, and shops lead to the next one.
    static bool SellsInOrder();

protected:
    // What is chosen when it opens: the one that is used, or else the first.
    virtual Ref<Good> FirstChoice() const;
    Ref<Good> LastToBuy() const; // the last one that can be bought now or is used

private:
    void onFirstFrame() override;

    Ref<ScrollView> _scrollRect;
    Ref<Template> _item; // carries a ShopEntry
};
