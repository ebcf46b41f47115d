// Where players come to pickaxes: a shop, a stand that offers a special one, and the stage for what was won.
#pragma once
#include "game/dig/outfit/Pickaxes.h"
#include "game/market/goods/GoodStall.h"
#include "game/market/goods/Presentation.h"
#include "game/market/goods/Shop.h"
#include "game/market/goods/ShopStall.h"

namespace DiggerMode::Pickaxe::UI {

class PickaxeShop : public ShopOver<EventPickaxeShopItemSelected, EventPickaxeShopRefresh> {
    COMPONENT(PickaxeShop, Shop)
    GoodsList& Goods() const override { return Asset::only<PickaxeFactory>(); }
    Ref<Good> FindEquippedOrFirst() const override;
    void OnOpened() override;
    void OnClosed() override;
};

class DigMode_Stand_Pickaxe_Shop : public ShopStall {
    COMPONENT(DigMode_Stand_Pickaxe_Shop, ShopStall)
    Ref<Template> ShopPopup() const override { return Asset::only<PickaxeFactory>().ShopPopup(); }
};

class DigMode_Stand_Pickaxe_Special : public GoodStall {
    COMPONENT(DigMode_Stand_Pickaxe_Special, GoodStall)
    std::string_view Noun() const override { return "pickaxe"; }
};

class DigMode_Pickaxe_Show : public Presentation {
    COMPONENT(DigMode_Pickaxe_Show, Presentation)
    void onCreate() override { StaticBus<EventShowPickaxe>::Subscribe(this, &Self::OnShowPickaxe); }
    void OnShowPickaxe(EventShowPickaxe& event) { Show(event.Config->Shown()); }
};

} // namespace DiggerMode::Pickaxe::UI
