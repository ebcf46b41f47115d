// Where players come to bombs: a shop, a stand that offers a special one, and the stage for what was won.
#pragma once
#include "game/bomb/bombs/Bombs.h"
#include "game/market/goods/GoodStall.h"
#include "game/market/goods/Presentation.h"
#include "game/market/goods/Shop.h"
#include "game/market/goods/ShopStall.h"

namespace BombMode::Bomb::UI {

class BombShop : public ShopOver<EventBombShopItemSelected, EventBombShopRefresh> {
    COMPONENT(BombShop, Shop)
    GoodsList& Goods() const override { return Asset::only<BombFactory>(); }
    Ref<Good> FindEquippedOrFirst() const override { return Goods().Get(Goods().Default()); }
    void OnOpened() override;
    void OnClosed() override;
};

class Stand_Bomb_Shop : public ShopStall {
    COMPONENT(Stand_Bomb_Shop, ShopStall)
    Ref<Template> ShopPopup() const override { return Asset::only<BombFactory>().ShopPopup(); }
};

class Bomb_Stand_Special : public GoodStall {
    COMPONENT(Bomb_Stand_Special, GoodStall)
    std::string_view Noun() const override { return "bomb"; }
};

class DigMode_Bomb_Show : public Presentation {
    COMPONENT(DigMode_Bomb_Show, Presentation)
    void onCreate() override { StaticBus<EventShowBomb>::Subscribe(this, &Self::OnShowBomb); }
    void OnShowBomb(EventShowBomb& event) { Show(event.Config->Shown()); }
};

} // namespace BombMode::Bomb::UI
