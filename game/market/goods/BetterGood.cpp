#include "game/market/goods/BetterGood.h"

#include "engine/ui/kit/Motion.h"
#include "game/hub/lessons/HandHint.h"
#include "game/market/goods/Good.h"
#include "game/market/goods/GoodsList.h"

DESCRIBE(BetterGood) {
    NEEDED(_pulse)
    FIELDS(_hand)
}

void BetterGood::Look() {
    const bool isThere = std::ranges::any_of(
        _goods->Configs(), [](const Ref<Good>& good) { return good->IsWithinReach() && !good->IsWorse(); });
    _pulse->setEnabled(isThere);
    if (_hand) _hand->ShowWhile(isThere);
}
