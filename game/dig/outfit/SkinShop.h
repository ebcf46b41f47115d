// Where players buy and change skins, for digging as well as for bombing.
#pragma once
#include "game/dig/outfit/Skins.h"
#include "game/market/goods/Shop.h"
#include "game/market/goods/ShopStall.h"

namespace DiggerMode::CharacterSkin::UI {

// Sells the skin factory's goods through the general shop, and takes the skins' own selection and
// refresh events as its template arguments.
class DigMode_CharacterSkin_Shop
    : public ShopOver<Event_DigMode_CharacterSkin_Shop_ItemSelected, Event_DigMode_CharacterSkin_Shop_Refresh> {
    COMPONENT(DigMode_CharacterSkin_Shop, Shop)
    GoodsList& Goods() const override { return Asset::only<Factory_DigMode_CharacterSkin>(); }
    // When skins are sold in order the shop starts at LastToBuy instead of the equipped one.
    Ref<Good> FindEquippedOrFirst() const override { return SellsInOrder() ? LastToBuy() : Shop::FindEquippedOrFirst(); }
    void OnOpened() override;
    void OnClosed() override;
};

// Supplies only the popup's template, from the same factory whose goods the shop lists.
class DigMode_Stand_CharacterSkin_Shop : public ShopStall {
    COMPONENT(DigMode_Stand_CharacterSkin_Shop, ShopStall)
    Ref<Template> ShopPopup() const override { return Asset::only<Factory_DigMode_CharacterSkin>().ShopPopup(); }
};

} // namespace DiggerMode::CharacterSkin::UI
