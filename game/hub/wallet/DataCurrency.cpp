/*
 * Keeps one balance for each pair of minigame and currency, made at 0 when first asked for. pay
 * and earn both end in change, which tells the listeners and asks for a save. owe moves no money:
 * it keeps a note under a reason, and Init turns the notes it finds into balance. Whoever pays a
 * reward has to clear its note too, or the next start pays it again.
 */
#include "game/hub/wallet/DataCurrency.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/hub/minigames/DataMinigame.h"

namespace Game {

DESCRIBE(UnpaidReward) { FIELDS(minigame, type, amount) }
DESCRIBE(DataCurrency) {
    FIELDS(_data, _owed)
    OPERATIONS(Coin, Gem, Cup)
}

void DataCurrency::Init() {
    CDataBlock::Init();
    constexpr double most = 1e300; // more would soon be no number
    // 0.0 has to stand first in std::max: a comparison with NaN is false, and then the first
    // argument is returned. Infinity ends at the upper bound.
    for (auto& [minigame, wallet] : _data)
        for (auto& [type, balance] : wallet)
            balance.setSilently(std::min(std::max(0.0, balance.value()), most)); // NaN gives 0
    // The notes are taken out before they are paid, so none is paid twice. One that isn't
    // positive, or is too large, is dropped.
    for (auto& [reason, reward] : std::exchange(_owed, {}))
        if (reward.amount > 0 && reward.amount < most) {
            CValue<double>& balance = _data[reward.minigame].try_emplace(reward.type, 0).first->second;
            balance.setSilently(balance.value() + reward.amount);
        }
}

CValue<double>& DataCurrency::Get(CurrencyType type) { return Get(DataMinigame::Type().value(), type); }
// try_emplace leaves an existing balance alone, and a std::map doesn't move its elements when
// others are added, so references handed out stay valid.
CValue<double>& DataCurrency::Get(MinigameType minigame, CurrencyType type) {
    return instance()._data[minigame].try_emplace(type, 0).first->second;
}

// A purchase goes on whatever those who show the balance make of it.
static void change(CValue<double>& balance, double by) {
    if (!std::isfinite(by)) return logError("a wallet can't take an amount that is no number"); // it would keep it
    guarded("a listener to a wallet", [&] { balance.setValue(balance.value() + by); });
    CDataBlockHelper::saveAfterFrame();
}

bool DataCurrency::pay(CurrencyType type, double price) {
    CValue<double>& balance = Get(type);
    // Asked this way round, a NaN price fails and is refused. A price equal to the balance passes:
    // 5 of 5 leaves 0.
    if (!(price >= 0 && balance.value() >= price)) return false;
    change(balance, -price);
    return true;
}
void DataCurrency::earn(CurrencyType type, double amount) { earn(DataMinigame::Type().value(), type, amount); }
void DataCurrency::earn(MinigameType minigame, CurrencyType type, double amount) {
    change(Get(minigame, type), amount);
}

// A second call for the same reason replaces the first: 10 and then 15 leaves 15 owed. The
// minigame is noted now, so the reward reaches its wallet even if another one is played later.
void DataCurrency::owe(const std::string& reason, CurrencyType type, double amount) {
    if (amount > 0)
        instance()._owed[reason] = {.minigame = DataMinigame::Type().value(), .type = type, .amount = amount};
    else
        instance()._owed.erase(reason);
    CDataBlockHelper::saveAfterFrame();
}

std::string DataCurrency::GetMoreValue(CurrencyType type) { return type == CurrencyType::Coin ? "10K" : "6"; }

std::string DataCurrency::GetPlacement(CurrencyType type) { return GetPlacement(DataMinigame::Type().value(), type); }
std::string DataCurrency::GetPlacement(MinigameType minigame, CurrencyType type) {
    return format("{0}_UI_Popup_MoreCurrency_{1}_Reward", nameOf(minigame), nameOf(type));
}

} // namespace Game

const std::vector<CurrencyType>& CurrencyTypeHelper::All() {
    static const std::vector<CurrencyType> all = [] {
        std::vector<CurrencyType> types;
        for (auto& [name, value] : enumInfo((CurrencyType*)nullptr).members) types.push_back(CurrencyType(value));
        return types;
    }();
    return all;
}
