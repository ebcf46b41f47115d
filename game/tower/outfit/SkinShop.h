// Where climbers buy and change skins, and a stand that offers a special one.
#pragma once
#include "game/market/goods/Shop.h"
#include "game/market/goods/ShopStall.h"
#include "game/tower/outfit/Skins.h"

namespace RiridAzaDuvu {

// The two events tie the general shop to skins: one tells which entry was selected, the other that
// the entries must be shown afresh.
class MRV_CharacterSkin_Shop
    : public ShopOver<Event_CharacterSkin_Shop_ItemSelected, Event_CharacterSkin_Shop_Refresh> {
    COMPONENT(MRV_CharacterSkin_Shop, Shop)
    GoodsList& Goods() const override { return Asset::only<Factory_MRV_CharacterSkin>(); }
    // Where skins are sold in order, the shop opens at the one LastToBuy gives; otherwise the base
    // looks for the worn one, or the first.
    Ref<Good> FindEquippedOrFirst() const override { return SellsInOrder() ? LastToBuy() : Shop::FindEquippedOrFirst(); }
    void OnClosed() override;
};

// Adds nothing to the general stall but which window to open, taken from the skin factory.
class MRV_Stand_CharacterSkin_Shop : public ShopStall {
    COMPONENT(MRV_Stand_CharacterSkin_Shop, ShopStall)
    Ref<Template> ShopPopup() const override { return Asset::only<Factory_MRV_CharacterSkin>().ShopPopup(); }
};

class MRV_Stand_CharacterSkin_Special : public ClimbGearStall {
    COMPONENT(MRV_Stand_CharacterSkin_Special, ClimbGearStall)
    std::string_view Noun() const override { return "character skin"; }
    AdsPlacement VideoPlace() const override { return AdsPlacement::Morvane_Map_ShopStand_SkinSpecial_Unlock; }
};

} // namespace RiridAzaDuvu
