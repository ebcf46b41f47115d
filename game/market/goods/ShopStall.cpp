#include "game/market/goods/ShopStall.h"

#include "engine/scene/Template.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"

DESCRIBE(ShopStall) { OPERATIONS(OnPlayerEnter, OnPlayerExit) }

void ShopStall::OnPlayerEnter() {
    _isPlayerHere = true;
    if (!_shop) Open().forget();
}
Task<> ShopStall::Open() {
    co_await PopupManager::NoneOpen();
    if (!_isPlayerHere || _shop || !IsOffered()) co_return;
    if (Ref<Popup> popup = PopupManager::Create(ShopPopup())) _shop = popup->get<PopupPart>();
    if (_shop) OnOpened(*_shop);
}
void ShopStall::OnPlayerExit() {
    _isPlayerHere = false;
    if (_shop) _shop->CloseForGood();
    _shop = nullptr;
}
