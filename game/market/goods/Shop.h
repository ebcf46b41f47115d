// The popup that sells one kind of goods: a list of all of them, and a panel with the one that is chosen.
//
//   class PickaxeShop : public ShopOver<EventPickaxeShopItemSelected, EventPickaxeShopRefresh> {
//       COMPONENT(PickaxeShop, Shop)
//       GoodsList& Goods() const override { return Asset::only<PickaxeFactory>(); }
//       void ShowCloseInterstitial() override { AdsHelper::ShowInterstitialBreak(...); }
//   };
//
// Its template extends market/shop, or market/shop_cards for what is worn.
#pragma once
#include "engine/base/StaticBus.h"
#include "game/market/goods/Good.h"
#include "game/market/goods/GoodsList.h"
#include "game/market/goods/MarketPopup.h"

class ScrollView;
class ShopEntry;

class Shop : public MarketPopup {
    COMPONENT(Shop, MarketPopup)
public:
    virtual GoodsList& Goods() const = 0;
    virtual void Select(const Ref<Good>& good) = 0; // its details are shown
    virtual void Refresh() = 0;                     // what is owned or used has changed
    Event<const Ref<Good>&> Selected;
    Event<> Changed;
    // Set from afar: whether goods are sold in their order.
    static bool SellsInOrder();

    void CreateShopItems();
    virtual Ref<Good> FindEquippedOrFirst() const; // is chosen when it opens
    virtual void ScrollToCurrent();                // to the one that is used, with the next ones in sight

protected:
    Ref<Good> LastToBuy() const; // the last one that can be seen and bought now, or is used
    virtual void ShowOpenInterstitial() {}
    virtual void ShowCloseInterstitial() {}
    void OnOpened() override;
    void OnClosed() override { ShowCloseInterstitial(); }

    Ref<ScrollView> _scrollRect;

private:
    void onFirstFrame() override;

    Ref<Template> _item; // carries a ShopEntry
    std::vector<Ref<ShopEntry>> _items;
};

// Its parts hear of each other over two events of the minigame, which others post and hear too. The first one carries
// the good as its `Config`.
template<class EventSelected, class EventRefresh> class ShopOver : public Shop {
public:
    void Select(const Ref<Good>& good) override {
        EventSelected event;
        event.Config = refCast<std::remove_reference_t<decltype(*event.Config)>>(good);
        StaticBus<EventSelected>::Post(event);
    }
    void Refresh() override { StaticBus<EventRefresh>::Post(); }

protected:
    void onCreate() override { // classes that override it call it first
        Shop::onCreate();
        StaticBus<EventSelected>::Subscribe(this, [this](EventSelected& event) { Selected(event.Config); });
        StaticBus<EventRefresh>::Subscribe(this, [this] { Changed(); });
    }
};
