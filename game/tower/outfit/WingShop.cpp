/*
 * Runs the wing shop and the newcomer's purchase in it. At the third step of the wing lesson,
 * opening the shop puts a focus with a hand on the unlock button; a press stops the focus, and its
 * completion moves the lessons on.
 */
#include "game/tower/outfit/WingShop.h"

#include "engine/ui/Rect.h"
#include "engine/ui/elements/Button.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/lessons/Tutorial_Focus_Pointer.h"
#include "game/tower/lessons/DataTutorial.h"

using Game::DataTutorial, Game::DataWing;

DESCRIBE(MRV_Wing_Shop) {
    NEEDED(_btnUnlock)
    OPERATIONS(ScrollToCurrentWing, ShowInterstitial, OnFocusCompleted, BtnUnlock_FocusPressed)
}
ALIASES(MRV_Wing_Shop_Item, MRV_Wing_Shop_Preview)
DESCRIBE(MRV_Stand_Wing_Shop) { NEEDED(_pointer) }
DESCRIBE(MRV_Stand_Wing_Special) { d.field<Ref<Good>>("wingConfig", &Self::_good, true); }
DESCRIBE(UIPopupConfirm_Wing) {}

Ref<Good> MRV_Wing_Shop::FindEquippedOrFirst() const {
    // Without wings on, the base chooses, even where they are sold in order.
    return DataWing::IsEquipped() && SellsInOrder() ? LastToBuy() : Shop::FindEquippedOrFirst();
}

void MRV_Wing_Shop::onCreate() {
    ShopOver::onCreate();
    StaticBus<Event_MRV_Wing_ShopOpened>::Post();
}

bool MRV_Wing_Shop::IsTutorial() const {
    return DataTutorial::IsType(Tutorial_Type::Wing) && DataTutorial::Phase(Tutorial_Type::Wing).value() == 3;
}
void MRV_Wing_Shop::OnOpened() {
    // During the lesson the usual opening is left out, so that only the hand asks for attention.
    if (!IsTutorial()) return ShopOver::OnOpened();
    // Somebody who wears wings already has nothing to learn here.
    if (DataWing::IsEquipped()) return DataTutorial::Next();
    Tutorial_Focus_Pointer::Focus({.focusType = FocusType::ScreenTarget,
                                   .uiTarget = _btnUnlock->get<Rect>(),
                                   .showHand = true,
                                   .onCompleted = [self = Ref<Self>(this)] {
                                       // The window may have gone before the focus completes.
                                       if (self) self->OnFocusCompleted();
                                   }});
    _btnUnlock->_onClick.add(this, &MRV_Wing_Shop::BtnUnlock_FocusPressed);
}
void MRV_Wing_Shop::OnFocusCompleted() {
    // Asked again here, as the lesson may have moved on meanwhile; a second Next would skip the
    // one after it.
    if (DataTutorial::IsType(Tutorial_Type::Wing)) DataTutorial::Next();
}
void MRV_Wing_Shop::BtnUnlock_FocusPressed() {
    // The listener stays on the button after the lesson, and later purchases must not touch
    // another focus.
    if (DataTutorial::IsType(Tutorial_Type::Wing)) Tutorial_Focus_Pointer::StopFocus(true);
}

void MRV_Wing_Shop::ShowInterstitial() {
    AdsHelper::ShowInterstitialBreak(AdsPlacement::Morvane_UI_Popup_ShopWing_Close);
}

Ref<SceneObject> MRV_Stand_Wing_Shop::Trans() {
    Ref<MRV_Stand_Wing_Shop> shop = World::find<MRV_Stand_Wing_Shop>();
    // Callers have to expect none.
    return shop ? shop->_pointer : nullptr;
}
