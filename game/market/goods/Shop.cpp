#include "game/market/goods/Shop.h"

#include "engine/scene/Template.h"
#include "engine/ui/layout/ScrollView.h"
#include "game/market/goods/ShopEntry.h"
#include "game/sdk/remote/RemoteConfig.h"

DESCRIBE(Shop) {
    NEEDED(_scrollRect, _item)
    OPERATIONS(Refresh, CreateShopItems)
    d.ignored("content", "detailPanel");                  // the one of its list, and the one in it
    d.ignored("showAdsOnClose", "interstitialPlacement"); // each shop has its ads
}

void Shop::onFirstFrame() {
    CreateShopItems();
    if (const Ref<Good> chosen = FindEquippedOrFirst()) Select(chosen);
    ScrollToCurrent();
}

// Where it opens on something that he has long left behind, or on a video while he has saved up for something, it goes
// on to what is worth a look.
void Shop::OnOpened() {
    ShowOpenInterstitial();
    const Ref<Good> chosen = FindEquippedOrFirst(), best = Goods().BestToBuy();
    const bool isVideo = chosen && chosen->PaidWith() == UnlockType::Ads;
    if (chosen && (chosen->IsWorse() || (isVideo && best))) Select(best ? best : Goods().GetCurrent());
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
        if (item->Config()->IsEquipped()) return _scrollRect->showAround(item->get<Rect>(), 0.25f);
}

Ref<Good> Shop::FindEquippedOrFirst() const {
    Ref<Good> used = Goods().GetCurrent();
    return used ? used : Goods().Find(Goods().Default());
}
Ref<Good> Shop::LastToBuy() const {
    Ref<Good> last;
    for (const Ref<Good>& good : Goods().Configs())
        if ((good->CanUnlock() && good->CanPreview()) || good->IsEquipped()) last = good;
    return last;
}
bool Shop::SellsInOrder() { return RemoteConfig::CONFIG().MorvaneConfig.isShopUnlockBySortOrder; }
