#include "game/market/goods/Shop.h"

#include "engine/scene/Template.h"
#include "engine/ui/layout/ScrollView.h"
#include "game/market/goods/ShopEntry.h"
#include "game/sdk/remote/RemoteConfig.h"

DESCRIBE(Shop) { NEEDED(_scrollRect, _item) }

void Shop::onFirstFrame() {
    Ref<Rect> used;
    for (const Ref<Good>& good : Goods().Configs()) {
        Ref<SceneObject> entry = World::instantiate(_item, &_scrollRect->content()->object());
        entry->get<ShopEntry>()->Init(this, good);
        if (good->IsEquipped()) used = entry->get<Rect>();
    }
    if (Ref<Good> chosen = FirstChoice()) Select(chosen);
    _scrollRect->show(used);
}

Ref<Good> Shop::FirstChoice() const {
    Ref<Good> used = Goods().GetCurrent();
    return used ? used : Goods().Get(Goods().Default());
}
Ref<Good> Shop::LastToBuy() const {
    Ref<Good> last;
    for (const Ref<Good>& good : Goods().Configs())
        if (good->CanUnlock() || good->IsEquipped()) last = good;
    return last;
}
bool Shop::SellsInOrder() { return RemoteConfig::CONFIG().MorvaneConfig.isShopUnlockBySortOrder; }
