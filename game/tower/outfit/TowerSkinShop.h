// Where climbers buy and change skins, and a stand that offers a special one.
#pragma once
#include "game/market/goods/OfferDialog.h"
#include "game/market/goods/OpenWindow.h"
#include "game/market/goods/Shop.h"
#include "game/market/goods/ShopEntry.h"
#include "game/market/goods/ShopPanel.h"
#include "game/market/goods/ShopStall.h"
#include "game/tower/outfit/TowerSkins.h"

namespace RiridAzaDuvu {

using CharacterSkin_Shop_Item = ShopEntry;
using CharacterSkin_Shop_Preview = ShopPanel;

class MRV_CharacterSkin_Shop
    : public ShopOver<Event_CharacterSkin_Shop_ItemSelected, Event_CharacterSkin_Shop_Refresh> {
    COMPONENT(MRV_CharacterSkin_Shop, Shop)
public:
    GoodsList& Goods() const override { return Asset::only<Factory_MRV_CharacterSkin>(); }
    Ref<Good> FindEquippedOrFirst() const override {
        return SellsInOrder() ? LastToBuy() : Shop::FindEquippedOrFirst();
    }
    void ShowInterstitial(); // once it has closed

    // Given, and not called by the game yet
    void ScrollToCurrentSkin() { ScrollToCurrent(); }

private:
    void OnClosed() override { ShowInterstitial(); }
};

class MRV_Stand_CharacterSkin_Shop : public TouchedStall<ShopStall, TessarCharacter> {
    COMPONENT(MRV_Stand_CharacterSkin_Shop, ShopStall)
    Ref<Template> ShopPopup() const override { return Factory_MRV_CharacterSkin::ShopPopup(); }
};

// ---- a special one ----

class MRV_Stand_CharacterSkin_Special : public ClimbGearStall {
    COMPONENT(MRV_Stand_CharacterSkin_Special, ClimbGearStall)
public:
    // Given, and not called by the game yet
    void LoadSkin(const Ref<MRV_CharacterSkin_Config>& skin) { Load(skin, "CharacterSkin_Config"); }

private:
    std::string_view Noun() const override { return "character skin"; }
    AdsPlacement VideoPlace() const override { return AdsPlacement::Morvane_Map_ShopStand_SkinSpecial_Unlock; }
};

struct Confirm_CharacterSkin_Info : OfferInfo {
    Ref<MRV_CharacterSkin_Config> SkinConfig;
};
class UIPopupConfirm_CharacterSkin : public OfferDialog {
    COMPONENT(UIPopupConfirm_CharacterSkin, OfferDialog)
public:
    void Construct(const Confirm_CharacterSkin_Info& info) { OfferDialog::Construct(info, info.SkinConfig->Shown()); }
};

} // namespace RiridAzaDuvu

// Content may call the shop's stand so, too.
class MRV_Stand_Skin_Shop : public RiridAzaDuvu::MRV_Stand_CharacterSkin_Shop {
    COMPONENT(MRV_Stand_Skin_Shop, RiridAzaDuvu::MRV_Stand_CharacterSkin_Shop)
};

// Given, and not called by the game yet
namespace MRV_Static {
inline Ref<RiridAzaDuvu::MRV_CharacterSkin_Shop> CharacterSkinShop() {
    return openWindow<RiridAzaDuvu::MRV_CharacterSkin_Shop>();
}
inline void CloseCharacterSkinShop() { closeWindow<RiridAzaDuvu::MRV_CharacterSkin_Shop>(); }
inline Ref<RiridAzaDuvu::UIPopupConfirm_CharacterSkin> PopupConfirmCharacterSkin() {
    return openWindow<RiridAzaDuvu::UIPopupConfirm_CharacterSkin>();
}
inline void ClosePopupConfirmCharacterSkin() { closeWindow<RiridAzaDuvu::UIPopupConfirm_CharacterSkin>(); }
} // namespace MRV_Static
