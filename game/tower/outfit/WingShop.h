// Where players come to wings: a shop, and a stand that offers special ones.
#pragma once
#include "game/market/goods/Shop.h"
#include "game/market/goods/ShopStall.h"
#include "game/tower/outfit/Wings.h"

class Button;

class MRV_Wing_Shop : public ShopOver<Event_MRV_Wing_Shop_ItemSelected, Event_MRV_Wing_Shop_Refresh> {
    COMPONENT(MRV_Wing_Shop, Shop)
    GoodsList& Goods() const override { return Asset::only<Factory_MRV_Wing>(); }
    Ref<Good> FindEquippedOrFirst() const override;
    void onCreate() override;
    void OnOpened() override;
    void OnClosed() override;

    Ref<Button> _btnUnlock; // newcomers are led to it
};

class MRV_Stand_Wing_Shop : public ShopStall {
    COMPONENT(MRV_Stand_Wing_Shop, ShopStall)
public:
    static Ref<SceneObject> Trans(); // where newcomers are led to; none in scenes without such a shop

private:
    Ref<Template> ShopPopup() const override { return Asset::only<Factory_MRV_Wing>().ShopPopup(); }

    Ref<SceneObject> _pointer;
};

class MRV_Stand_Wing_Special : public ClimbGearStall {
    COMPONENT(MRV_Stand_Wing_Special, ClimbGearStall)
    std::string_view Noun() const override { return "wing"; }
    AdsPlacement VideoPlace() const override { return AdsPlacement::Morvane_Map_ShopStand_WingSpecial_Unlock; }
};
