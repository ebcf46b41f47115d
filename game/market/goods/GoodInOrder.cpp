/*
 * Decides by a good's place in its list, measured from the saved best, whether it is in view or
 * may be unlocked; Shop::SellsInOrder switches that rule.
 */
#include "game/market/goods/GoodInOrder.h"

#include "game/market/goods/Shop.h"

DESCRIBE(GoodInOrder) {}

bool GoodInOrder::IsViewNext() const {
    if (!Shop::SellsInOrder()) return true;
    const int best = List().Owned().Best().value(), order = SortOrder();
    return !IsUnlocked() && order >= best && order <= best + List().ViewNextCount();
}

bool GoodInOrder::CanUnlock() const {
    if (!IsUnlocked() && !Shop::SellsInOrder()) return true;
    const auto& goods = List().Configs();
    const int best = List().Owned().Best().value(), order = SortOrder();
    const Ref<Good>& next = goods[size_t(std::clamp(best + 1, 0, int(goods.size()) - 1))];
    // Steps over a good won early: with best 3 and order 4 already unlocked, order 5 may be
    // unlocked too.
    if (order == next->SortOrder() + 1 && next->IsUnlocked()) return true;
    return !IsUnlocked() && order <= best + 1;
}

void GoodInOrder::SaveBest() {
    if (SortOrder() > List().Owned().Best().value()) Good::SaveBest();
}
