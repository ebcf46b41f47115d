// Two kinds of goods, each written the way a minigame writes its own: spades that dig, and hats that are worn.
#pragma once
#include "game/market/goods/GoodsFactory.h"
#include "game/market/goods/OfferStall.h"
#include "game/market/goods/Presentation.h"
#include "game/market/goods/Shop.h"
#include "game/market/goods/ShopPanel.h"
#include "game/market/goods/ShopStall.h"

// ---- spades: sold for coins or gems in any order, used as soon as they are bought ----

class Spade : public Good {
    ASSET(Spade, Good)
public:
    float Power = 1;
    double Coins = 1;
    GoodsList& List() const override;
    // Power first, then Coins; whoever reads the factors goes by this order.
    std::vector<double> Factors() const override { return {Power, Coins}; }
    void Buy() override;
    void Equip() override;
};

// Carries the spade now in use, and goes out each time one is equipped.
struct EventSpadeUpdated {
    Ref<Spade> Config;
};
struct EventSpadeSelected {
    Ref<Spade> Config;
};
// Carries nothing: listeners read the new state from the goods themselves.
struct EventSpadeRefresh {};
struct EventShowSpade {
    Ref<Spade> Config;
};

// The save is declared right inside the arguments, because list and save each take the other as a
// template argument.
class SpadeList : public GoodsFactory<SpadeList, Spade, class DataSpade> {
    ASSET(SpadeList, GoodsList)
};
class DataSpade : public GoodsBlock<DataSpade, SpadeList> {
    RECORD_OF(DataSpade, OwnedGoods)
};

class SpadeShop : public ShopOver<EventSpadeSelected, EventSpadeRefresh> {
    COMPONENT(SpadeShop, Shop)
    GoodsList& Goods() const override { return Asset::only<SpadeList>(); }
    // Opens on the list's default spade, not on the first that can be bought, as spades are sold
    // in any order.
    Ref<Good> FindEquippedOrFirst() const override { return Goods().Find(Goods().Default()); }
};

class SpadeShopStall : public ShopStall {
    COMPONENT(SpadeShopStall, ShopStall)
    Ref<Template> ShopPopup() const override { return SpadeList::ShopPopup(); }
};

class SpadeOfferStall : public OfferStall {
    COMPONENT(SpadeOfferStall, OfferStall)
    Showpiece Thing() const override { return _spade->Shown(); }
    // A power of 2.5 is meant to read like "x2.5", with one digit asked for after the point.
    std::string Value() const override;
    std::string_view Noun() const override { return "spade"; }
    Ref<Template> ConfirmPopup() const override { return SpadeList::ConfirmPopup(); }
    // Returns the deed instead of doing it, so the stall's user decides when the spade is given.
    std::function<void()> Reward() const override;
    Ref<Spade> _spade;
};

// Shows any spade that is announced, so an offer needs no reference to it.
class SpadePresentation : public Presentation {
    COMPONENT(SpadePresentation, Presentation)
    void onCreate() override { StaticBus<EventShowSpade>::Subscribe(this, &SpadePresentation::OnShow); }
    void OnShow(EventShowSpade& event) { Show(event.Config->Shown()); }
};

// ---- hats: sold for coins or a video, only a few ahead of the best one; saved at once ----

class Hat : public Good {
    ASSET(Hat, Good)
public:
    GoodsList& List() const override;
    ::UnlockType PaidWith() const override;
    // Money alone decides here; how far ahead the hat lies is asked by CanPreview.
    bool CanUnlock() const override { return CanAfford(); }
    bool CanPreview() const override { return IsViewNext(); }
    bool IsViewNext() const override;
    void Buy() override;
    // Passes the unlocking straight to the save.
    void Unlock() override { Data().Unlock(); }
    // Raises the best hat but never lowers it.
    void SaveBest() override;
};

struct EventHatSelected {
    Ref<Hat> Config;
};
struct EventHatRefresh {};

class HatList : public GoodsFactory<HatList, Hat, class DataHat> {
    ASSET(HatList, GoodsList)
};
class DataHat : public GoodsBlock<DataHat, HatList> {
    RECORD_OF(DataHat, OwnedGoods)
};

class HatShop : public ShopOver<EventHatSelected, EventHatRefresh> {
    COMPONENT(HatShop, Shop)
    GoodsList& Goods() const override { return Asset::only<HatList>(); }
    Ref<Good> FindEquippedOrFirst() const override {
        // When hats are sold in order, opens on the last one to buy; otherwise the shared rule of
        // the base applies.
        return SellsInOrder() ? LastToBuy() : Shop::FindEquippedOrFirst();
    }
};

class HatShopStall : public ShopStall {
    COMPONENT(HatShopStall, ShopStall)
    Ref<Template> ShopPopup() const override { return HatList::ShopPopup(); }
};

class ToyPurse : public Component {
    COMPONENT(ToyPurse, Component)
public:
    void fill();
};
