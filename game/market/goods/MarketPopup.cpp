/*
 * Ties the virtual OnOpened and OnClosed to the end of the popup's opening and closing.
 */
#include "game/market/goods/MarketPopup.h"

#include "game/core/popups/Popup.h"

DESCRIBE(MarketPopup) {}

void MarketPopup::onCreate() {
    Popup()->onOpenEnd.add(this, &MarketPopup::OnOpened);
    Popup()->onCloseEnd.add(this, &MarketPopup::OnClosed);
}
