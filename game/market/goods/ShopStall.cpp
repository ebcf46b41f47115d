#include "game/market/goods/ShopStall.h"

#include "engine/scene/Template.h"
#include "game/core/popups/PopupManager.h"

DESCRIBE(ShopStall) { OPERATIONS(OnPlayerEnter, OnPlayerExit) }

void ShopStall::OnPlayerEnter() {
    if (!_shop) Open(++_visit).forget();
}
Task<> ShopStall::Open(int visit) {
    if (const float stays = Patience(); stays > 0) co_await seconds(stays);
    co_await PopupManager::NoneOpen();
    if (visit != _visit || !IsOffered()) co_return;
    _shop = OpenShop();
    if (_shop) OnOpened(*_shop);
}
Ref<PopupPart> ShopStall::OpenShop() { return PopupManager::Create<PopupPart>(ShopPopup()); }
void ShopStall::OnPlayerExit() {
    _visit++;
    if (_shop) _shop->CloseForGood();
    _shop = nullptr;
}
