#include "game/market/goods/LeaveHint.h"

#include "game/market/goods/Good.h"
#include "game/market/goods/Shop.h"

DESCRIBE(LeaveHint) {}

bool LeaveHint::IsTime() const {
    const Ref<Good> next = object().getAbove<Shop>()->Goods().NextToBuy();
    return !next || !next->CanAfford();
}
