// Where players come to pickaxes: a shop, a stand that offers a special one, and the stage for what was won.
#pragma once
#include "game/dig/outfit/DigShopStall.h"
#include "game/dig/outfit/Pickaxes.h"
#include "game/market/goods/GoodStall.h"
#include "game/market/goods/OfferDialog.h"
#include "game/market/goods/OpenWindow.h"
#include "game/market/goods/Presentation.h"
#include "game/market/goods/Shop.h"
#include "game/market/goods/ShopEntry.h"
#include "game/market/goods/ShopPanel.h"

namespace DiggerMode::Pickaxe::UI {

using PickaxeShopItem = ShopEntry;
using PickaxeDetailPanel = ShopPanel;

class PickaxeShop : public ShopOver<EventPickaxeShopItemSelected, EventPickaxeShopRefresh> {
    COMPONENT(PickaxeShop, Shop)
public:
    GoodsList& Goods() const override { return Asset::only<PickaxeFactory>(); }
    Ref<Good> FindEquippedOrFirst() const override;
    void ShowOpenInterstitial() override;
    void ShowCloseInterstitial() override;

    // Given, and not called by the game yet
    void ScrollToCurrentPickaxe() { ScrollToCurrent(); }

private:
    void onCreate() override;
};

class DigMode_Stand_Pickaxe_Shop : public DigShopStall {
    COMPONENT(DigMode_Stand_Pickaxe_Shop, DigShopStall)
public:
    // Given, and not called by the game yet
    static void OpenPickaxeShop(); // in place of one that is open
    static void ClosePickaxeShop() { closeWindow<PickaxeShop>(); }
    static bool IsPickaxeShopOpen() { return bool(openWindow<PickaxeShop>()); }

private:
    Ref<Template> ShopPopup() const override { return PickaxeFactory::ShopPopup(); }
};

// ---- a special one ----

class DigMode_Stand_Pickaxe_Special : public TouchedStall<GoodStall, CVK_Character> {
    COMPONENT(DigMode_Stand_Pickaxe_Special, GoodStall)
public:
    // Given, and not called by the game yet
    void LoadPickaxe(const Ref<PickaxeConfig>& pickaxe) { Load(pickaxe, "Pickaxe_Config"); }

private:
    std::string_view Noun() const override { return "pickaxe"; }
};

struct DigMode_Confirm_Pickaxe_Info : OfferInfo {
    Ref<Pickaxe::PickaxeConfig> PickaxeConfig;
};
class DigMode_UI_Confirm_Pickaxe : public OfferDialog {
    COMPONENT(DigMode_UI_Confirm_Pickaxe, OfferDialog)
public:
    void Construct(const DigMode_Confirm_Pickaxe_Info& info) {
        OfferDialog::Construct(info, info.PickaxeConfig->Shown());
    }
};

class DigMode_Pickaxe_Show : public Presentation {
    COMPONENT(DigMode_Pickaxe_Show, Presentation)
    void onCreate() override { StaticBus<EventShowPickaxe>::Subscribe(this, &Self::OnShowPickaxe); }
    void OnShowPickaxe(EventShowPickaxe& event);
};

} // namespace DiggerMode::Pickaxe::UI

// Given, and not called by the game yet
namespace DigMode_Static {
inline void ReceivePickaxe(const Ref<DiggerMode::Pickaxe::PickaxeConfig>& config) { config->Receive(); }
inline auto PickaxeShop() { return openWindow<DiggerMode::Pickaxe::UI::PickaxeShop>(); }
inline void ClosePickaxeShop() { closeWindow<DiggerMode::Pickaxe::UI::PickaxeShop>(); }
inline auto PopupConfirmPickaxe() { return openWindow<DiggerMode::Pickaxe::UI::DigMode_UI_Confirm_Pickaxe>(); }
inline void ClosePopupConfirmPickaxe() { closeWindow<DiggerMode::Pickaxe::UI::DigMode_UI_Confirm_Pickaxe>(); }
} // namespace DigMode_Static
