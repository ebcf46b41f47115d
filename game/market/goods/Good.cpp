#include "game/market/goods/Good.h"

#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/hub/wallet/DataCurrency.h"

DESCRIBE(GoodsList) { FIELDS(_configs, _viewNextCount, _shopPopup, _confirmPopup) }
DESCRIBE(Good) { FIELDS(ID, Description, Cost, UnlockType, Thumbnail, AssetReference) } // each kind has a word for Name

void GoodsList::OnInitialize() {
    std::erase_if(_configs, [](const Ref<Good>& good) { return !good || good->ID.empty(); });
    for (size_t i = 0; i < _configs.size(); i++) _orders.try_emplace(_configs[i]->ID, int(i));
}

Ref<Good> GoodsList::Get(const std::string& ID) const {
    int order = GetOrder(ID);
    return order < 0 ? nullptr : _configs[size_t(order)];
}
int GoodsList::GetOrder(const std::string& ID) const {
    auto found = _orders.find(ID);
    return found == _orders.end() ? -1 : found->second;
}
Ref<Good> GoodsList::GetRandom() const { return _configs.empty() ? nullptr : gameRandom.pick(_configs); }
std::string GoodsList::Default() const { return _configs.empty() ? std::string() : _configs.front()->ID; }

double Good::CostConverted() const { return UtilsNumber::ParseCompactNumber(Cost); }

bool Good::IsUnlocked() const {
    if (PaidWith() == UnlockType::Free) Data().Unlock();
    return Data().IsUnlocked();
}
bool Good::CanAfford() const {
    ::UnlockType paidWith = PaidWith();
    if (paidWith != UnlockType::Coin && paidWith != UnlockType::Gem) return true;
    CurrencyType currency = paidWith == UnlockType::Coin ? CurrencyType::Coin : CurrencyType::Gem;
    return Game::DataCurrency::Get(currency).value() >= CostConverted();
}

void Good::Equip() {
    if (IsUnlocked()) List().Owned().Current().setValue(ID);
}
void Good::Receive() {
    Data().Unlock();
    if (!IsEquipped()) Equip();
}
void Good::SaveBest() { List().Owned().Best().setValue(SortOrder()); }
