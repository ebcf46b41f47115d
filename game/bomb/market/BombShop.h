// Where players come to bombs: a shop, a stand that offers a special one, and the stage for what was won.
#pragma once
#include "game/bomb/bombs/Bombs.h"
#include "game/dig/outfit/DigShopStall.h"
#include "game/market/goods/GoodStall.h"
#include "game/market/goods/OfferDialog.h"
#include "game/market/goods/OpenWindow.h"
#include "game/market/goods/Presentation.h"
#include "game/market/goods/Shop.h"
#include "game/market/goods/ShopEntry.h"
#include "game/market/goods/ShopPanel.h"

namespace BombMode::Bomb::UI {

using BombShopItem = ShopEntry;
using BombDetailPanel = ShopPanel;

class BombShop : public ShopOver<EventBombShopItemSelected, EventBombShopRefresh> {
    COMPONENT(BombShop, Shop)
public:
    GoodsList& Goods() const override { return Asset::only<BombFactory>(); }
    Ref<Good> FindEquippedOrFirst() const override { return Goods().Find(Goods().Default()); }
    void ShowOpenInterstitial() override;
    void ShowCloseInterstitial() override;

    // Given, and not called by the game yet
    void ScrollToCurrentBomb() { ScrollToCurrent(); }
};

class Stand_Bomb_Shop : public DigShopStall {
    COMPONENT(Stand_Bomb_Shop, DigShopStall)
public:
    // Given, and not called by the game yet
    static void OpenBombShop(); // in place of one that is open
    static void CloseBombShop() { closeWindow<BombShop>(); }
    static bool IsBombShopOpen() { return bool(openWindow<BombShop>()); }

private:
    Ref<Template> ShopPopup() const override { return BombFactory::ShopPopup(); }
};

// ---- a special one ----

struct DigMode_Confirm_Bomb_Info : OfferInfo {
    Ref<Bomb::BombConfig> BombConfig;
};
class DigMode_UI_Confirm_Bomb : public OfferDialog {
    COMPONENT(DigMode_UI_Confirm_Bomb, OfferDialog)
public:
    void Construct(const DigMode_Confirm_Bomb_Info& info) { OfferDialog::Construct(info, info.BombConfig->Shown()); }
};

class Bomb_Stand_Special : public TouchedStall<GoodStall, CVK_Character> {
    COMPONENT(Bomb_Stand_Special, GoodStall)
public:
    // Given, and not called by the game yet
    void LoadBomb(const Ref<BombConfig>& bomb) { Load(bomb, "Bomb_Config"); }
    static void CloseBombPopup() { closeWindow<DigMode_UI_Confirm_Bomb>(); }
    static void ReceiveBomb(const Ref<BombConfig>& bomb) { bomb->Receive(); }

private:
    std::string_view Noun() const override { return "bomb"; }
};

class DigMode_Bomb_Show : public Presentation {
    COMPONENT(DigMode_Bomb_Show, Presentation)
public:
    void PlayBombShowAnimation(const BombConfig& bomb) { Show(bomb.Shown()); }

    // Given, and not called by the game yet
    void ShowBomb(const Ref<BombConfig>& bomb) {
        if (bomb) PlayBombShowAnimation(*bomb);
    }

private:
    void onCreate() override { StaticBus<EventShowBomb>::Subscribe(this, &Self::OnShowBomb); }
    void OnShowBomb(EventShowBomb& event);
};

} // namespace BombMode::Bomb::UI

// Given, and not called by the game yet
namespace BombMode_Static {
inline void ReceiveBomb(const Ref<BombMode::Bomb::BombConfig>& config) { config->Receive(); }
inline auto PopupConfirmBomb() { return openWindow<BombMode::Bomb::UI::DigMode_UI_Confirm_Bomb>(); }
inline void ClosePopupConfirmBomb() { BombMode::Bomb::UI::Bomb_Stand_Special::CloseBombPopup(); }
} // namespace BombMode_Static
