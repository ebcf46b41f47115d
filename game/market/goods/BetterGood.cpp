#include "game/market/goods/BetterGood.h"

#include "engine/ui/kit/Motion.h"
#include "game/hub/lessons/HandHint.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/market/goods/Good.h"
#include "game/market/goods/GoodsList.h"

DESCRIBE(BetterGood) {
    NEEDED(_goods, _pulse)
    FIELDS(_hand)
}

void BetterGood::onFirstFrame() {
    Game::DataCurrency::Get(CurrencyType::Coin).eventValueChanged.add(this, &BetterGood::Refresh);
    Refresh();
}
void BetterGood::onDestroy() {
    Game::DataCurrency::Get(CurrencyType::Coin).eventValueChanged.remove(this, &BetterGood::Refresh);
}

void BetterGood::Refresh() {
    const Ref<Good> current = _goods->GetCurrent();
    const bool isThere = std::ranges::any_of(_goods->Configs(), [&](const Ref<Good>& good) {
        return good->IsWithinReach() && (!current || good->SortOrder() > current->SortOrder());
    });
    _pulse->setEnabled(isThere);
    if (_hand) _hand->ShowWhile(isThere);
}
