// Where players buy and change skins, for digging as well as for bombing.
#pragma once
#include "game/dig/outfit/DigShopStall.h"
#include "game/dig/outfit/DigSkins.h"
#include "game/market/goods/OpenWindow.h"
#include "game/market/goods/Shop.h"
#include "game/market/goods/ShopEntry.h"
#include "game/market/goods/ShopPanel.h"

namespace DiggerMode::CharacterSkin::UI {

using DigMode_CharacterSkin_Shop_Item = ShopEntry;
using DigMode_CharacterSkin_DetailPanel = ShopPanel;

class DigMode_CharacterSkin_Shop
    : public ShopOver<Event_DigMode_CharacterSkin_Shop_ItemSelected, Event_DigMode_CharacterSkin_Shop_Refresh> {
    COMPONENT(DigMode_CharacterSkin_Shop, Shop)
public:
    GoodsList& Goods() const override { return Asset::only<Factory_DigMode_CharacterSkin>(); }
    Ref<Good> FindEquippedOrFirst() const override {
        return SellsInOrder() ? LastToBuy() : Shop::FindEquippedOrFirst();
    }
    void ScrollToCurrent() override; // as far along as it stands in the list
    void ShowOpenInterstitial() override;
    void ShowCloseInterstitial() override;

    // Given, and not called by the game yet
    void ScrollToCurrentSkin() { ScrollToCurrent(); }
};

class DigMode_Stand_CharacterSkin_Shop : public DigShopStall {
    COMPONENT(DigMode_Stand_CharacterSkin_Shop, DigShopStall)
public:
    // Given, and not called by the game yet
    static void OpenCharacterSkinShop(); // in place of one that is open
    static void CloseCharacterSkinShop() { closeWindow<DigMode_CharacterSkin_Shop>(); }
    static bool IsCharacterSkinShopOpen() { return bool(openWindow<DigMode_CharacterSkin_Shop>()); }
    void ManualOpenShop() { OpenCharacterSkinShop(); } // for buttons

private:
    Ref<Template> ShopPopup() const override { return Factory_DigMode_CharacterSkin::ShopPopup(); }
};

} // namespace DiggerMode::CharacterSkin::UI

// Given, and not called by the game yet
namespace DigMode_Static {
inline auto CharacterSkinShop() { return openWindow<DiggerMode::CharacterSkin::UI::DigMode_CharacterSkin_Shop>(); }
inline void CloseCharacterSkinShop() { closeWindow<DiggerMode::CharacterSkin::UI::DigMode_CharacterSkin_Shop>(); }
} // namespace DigMode_Static
