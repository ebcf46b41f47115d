/*
 * Finds the spaces of the current visit, closes its windows and resets what its parts share.
 * Lookups work on Spaces, which may still be empty while the ground is being built, so callers
 * must expect none.
 */
#include "game/rocket/spaces/ZTL_Static.h"

#include "game/core/extensions/ExtensionsArray.h"
#include "game/core/popups/Popup.h"
#include "game/hub/shared/PopupPart.h"
#include "game/rocket/spaces/Data_ZTL.h"

using Game::Data_ZTL;

static Ref<ZTL_Space> nearest(int index) {
    return ZTL_Static::Spaces.empty() ? nullptr : ExtensionsArray::GetClamp(ZTL_Static::Spaces, index);
}
Ref<ZTL_Space> ZTL_Static::GetSpace(int ID) { return nearest(ID - 1); }
// Not clamped: until the start itself is in the list there is none, rather than a neighbour in its
// place.
Ref<ZTL_Space> ZTL_Static::GetSpaceStart() { return ExtensionsArray::GetTry(Spaces, Data_ZTL::Space().value() - 1); }
// The stored number counts from 1, so it is already the index of the space above.
Ref<ZTL_Space> ZTL_Static::GetSpaceNext() { return nearest(Data_ZTL::Space().value()); }

static void close(const Ref<PopupPart>& window, std::function<void()> onClosed = {}) {
    if (!window) return;
    // Added before closing begins, so that the end of it can't be missed.
    if (onClosed) window->Popup()->onCloseEnd.add(std::move(onClosed));
    window->CloseForGood();
}
void ZTL_Static::CloseGacha() { close(GachaPopup); }
void ZTL_Static::CloseSkinShop() { close(CharacterSkinShop); }
void ZTL_Static::ClosePopupConfirmPet() { close(PopupConfirmPet); }
void ZTL_Static::ClosePopupConfirmCharacterSkin() { close(PopupCharacterSkinConfirm); }
void ZTL_Static::CloseSpaceSelection(std::function<void()> onClosed) { close(SpaceSelection, std::move(onClosed)); }
void ZTL_Static::CloseRocketVIPArea(std::function<void()> onClosed) { close(PopupConfirmVIPArea, std::move(onClosed)); }

void ZTL_Static::Clean() {
    Player = nullptr;
    Space = nullptr;
    Spaces.clear();
    BoostFactor.setValue(0);
    SpaceProgress.setValue(0);
    CloseGacha();
    CloseSkinShop();
    ClosePopupConfirmPet();
    ClosePopupConfirmCharacterSkin();
    CloseSpaceSelection();
}
void ZTL_Static::Release() { Clean(); }
