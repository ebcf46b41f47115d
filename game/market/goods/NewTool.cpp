/*
 * Compares the current good with the one held at the last look; the first look has nothing to
 * compare, so no hand.
 */
#include "game/market/goods/NewTool.h"

#include "game/hub/lessons/HandHint.h"
#include "game/market/goods/Good.h"
#include "game/market/goods/GoodsList.h"

DESCRIBE(NewTool) { NEEDED(_hand) }

void NewTool::Look() {
    const Ref<Good> before = std::exchange(_held, _goods->GetCurrent());
    if (before && before != _held) _hand->RemindSoon();
}
