/*
 * One answer from the list of goods switches the pulse and, where there is one, the hand together.
 */
#include "game/market/goods/BetterGood.h"

#include "engine/ui/kit/Motion.h"
#include "game/hub/lessons/HandHint.h"
#include "game/market/goods/GoodsList.h"

DESCRIBE(BetterGood) {
    NEEDED(_pulse)
    FIELDS(_hand)
}

void BetterGood::Look() {
    const bool isThere = _goods->CanBuyBetter();
    _pulse->setEnabled(isThere);
    if (_hand) _hand->ShowWhile(isThere);
}
