// Where players come to wings: a shop, and a stand that offers special ones.
#pragma once
#include "game/market/goods/OfferDialog.h"
#include "game/market/goods/OpenWindow.h"
#include "game/market/goods/Shop.h"
#include "game/market/goods/ShopEntry.h"
#include "game/market/goods/ShopPanel.h"
#include "game/market/goods/ShopStall.h"
#include "game/tower/outfit/Wings.h"

using MRV_Wing_Shop_Item = ShopEntry;
using MRV_Wing_Shop_Preview = ShopPanel;

class MRV_Wing_Shop : public ShopOver<Event_MRV_Wing_Shop_ItemSelected, Event_MRV_Wing_Shop_Refresh> {
    COMPONENT(MRV_Wing_Shop, Shop)
public:
    GoodsList& Goods() const override { return Asset::only<Factory_MRV_Wing>(); }
    Ref<Good> FindEquippedOrFirst() const override;
    void ShowInterstitial(); // once it has closed

    // A newcomer's first wings: a hand leads him to the button that buys them.
    bool IsTutorial() const;
    void OnFocusCompleted();
    void BtnUnlock_FocusPressed();

    // Given, and not called by the game yet
    void ScrollToCurrentWing() { ScrollToCurrent(); }

private:
    void onCreate() override;
    void OnOpened() override;
    void OnClosed() override { ShowInterstitial(); }

    Ref<Button> _btnUnlock;
};

class MRV_Stand_Wing_Shop : public TouchedStall<ShopStall, TessarCharacter> {
    COMPONENT(MRV_Stand_Wing_Shop, ShopStall)
public:
    static Ref<SceneObject> Trans(); // where newcomers are led to; none in scenes without such a shop

private:
    Ref<Template> ShopPopup() const override { return Factory_MRV_Wing::ShopPopup(); }

    Ref<SceneObject> _pointer;
};

// ---- special ones ----

class MRV_Stand_Wing_Special : public ClimbGearStall {
    COMPONENT(MRV_Stand_Wing_Special, ClimbGearStall)
public:
    // Given, and not called by the game yet
    void LoadWing(const Ref<MRV_Wing_Config>& wings) { Load(wings, "Wing_Config"); }

private:
    std::string_view Noun() const override { return "wing"; }
    AdsPlacement VideoPlace() const override { return AdsPlacement::Morvane_Map_ShopStand_WingSpecial_Unlock; }
};

struct Confirm_Wing_Info : OfferInfo {
    Ref<MRV_Wing_Config> WingConfig;
};
class UIPopupConfirm_Wing : public OfferDialog {
    COMPONENT(UIPopupConfirm_Wing, OfferDialog)
public:
    void Construct(const Confirm_Wing_Info& info) { OfferDialog::Construct(info, info.WingConfig->Shown()); }
};

// Given, and not called by the game yet
namespace MRV_Static {
inline Ref<MRV_Wing_Shop> WingShop() { return openWindow<MRV_Wing_Shop>(); }
inline void CloseWingShop() { closeWindow<MRV_Wing_Shop>(); }
inline Ref<UIPopupConfirm_Wing> PopupConfirmWing() { return openWindow<UIPopupConfirm_Wing>(); }
inline void ClosePopupConfirmWing() { closeWindow<UIPopupConfirm_Wing>(); }
} // namespace MRV_Static
