#include "game/market/goods/Shop.h"

#include "engine/scene/Template.h"
#include "engine/ui/layout/ScrollView.h"
#include "game/market/goods/ShopEntry.h"
#include "game/sdk/remote/RemoteConfig.h"

DESCRIBE(Shop) { NEEDED(_scrollRect, _item) }

void Shop::onFirstFrame() {
    CreateShopItems();
    const Ref<Good> chosen = FindEquippedOrFirst();
    if (chosen) Select(chosen);
    ScrollToCurrent();
    if (chosen && chosen->IsUnlocked()) LeadToNext(); // nothing is left to buy there
}

void Shop::CreateShopItems() {
    for (const Ref<ShopEntry>& item : std::exchange(_items, {})) World::destroy(&item->object());
    for (const Ref<Good>& good : Goods().Configs()) {
        _items.push_back(World::instantiate(_item, &_scrollRect->content()->object())->get<ShopEntry>());
        _items.back()->Init(this, good);
    }
}
void Shop::ScrollToCurrent() {
    for (const Ref<ShopEntry>& item : _items)
        if (item->Config()->IsEquipped()) return _scrollRect->show(item->get<Rect>());
}

Ref<Good> Shop::FindEquippedOrFirst() const {
    Ref<Good> used = Goods().GetCurrent();
    return used ? used : Goods().Find(Goods().Default());
}
Ref<Good> Shop::LastToBuy() const {
    Ref<Good> last;
    for (const Ref<Good>& good : Goods().Configs())
        if (good->CanUnlock() || good->IsEquipped()) last = good;
    return last;
}
// The dearest one that the player can pay, or else the first that he can save for.
void Shop::LeadToNext() {
    Ref<ShopEntry> next;
    for (const Ref<ShopEntry>& item : _items) {
        const Good& good = *item->Config();
        if (good.IsUnlocked() || !good.CanUnlock() || !good.Currency()) continue;
        if (!next || item->CanAffordItem()) next = item;
    }
    if (!next) return;
    Select(next->Config());
    _scrollRect->show(next->get<Rect>());
}
bool Shop::SellsInOrder() { return RemoteConfig::CONFIG().MorvaneConfig.isShopUnlockBySortOrder; }
