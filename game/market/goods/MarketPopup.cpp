#include "game/market/goods/MarketPopup.h"

DESCRIBE(MarketPopup) {}

void MarketPopup::onCreate() {
    Popup()->onOpenEnd.add(this, &MarketPopup::OnOpened);
    Popup()->onCloseEnd.add(this, &MarketPopup::OnClosed);
}
