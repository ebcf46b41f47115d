/*
 * Due once the next good for coins is missing or too dear and no good in the list is still to try.
 */
#include "game/market/goods/LeaveHint.h"

#include "game/market/goods/Good.h"
#include "game/market/goods/Shop.h"

DESCRIBE(LeaveHint) {}

bool LeaveHint::IsTime() const {
    const GoodsList& goods = object().getAbove<Shop>()->Goods();
    const Ref<Good> next = goods.NextToBuy();
    return !(next && next->CanAfford()) && std::ranges::none_of(goods.Configs(), &Good::IsToTry);
}
