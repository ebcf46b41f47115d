// The wallets: each minigame has its own coins, gems and cups.
//
//   Game::DataCurrency::Get(CurrencyType::Coin)       of the minigame that is played now
#pragma once
#include <map>

#include "game/core/data/CDataBlock.h"
#include "game/hub/shared/CurrencyType.h"
#include "game/hub/shared/MinigameType.h"

namespace Game {

struct UnpaidReward {
    RECORD(UnpaidReward)
    MinigameType minigame = MinigameType::Dremlock;
    CurrencyType type = CurrencyType::Coin;
    double amount = 0;
};

class DataCurrency : public CDataBlock<DataCurrency> {
    RECORD(DataCurrency)
    // Each balance stays the same object as long as the game runs, so that others can listen to it.
    static CValue<double>& Get(CurrencyType type);
    static CValue<double>& Get(MinigameType minigame, CurrencyType type);
    // Takes the price, or nothing at all when the wallet holds less.
    static bool pay(CurrencyType type, double price);
    static void earn(CurrencyType type, double amount);
    static void earn(MinigameType minigame, CurrencyType type, double amount);
    // What the player is going to get for `reason`, such as a climb that isn't over: if the game ends before, he finds
    // it in his wallet when he comes back. 0 when he has it.
    static void owe(const std::string& reason, CurrencyType type, double amount);

    // What the offer for more grants, as a compact number.
    static std::string GetMoreValue(CurrencyType type);
    // The name of that offer's ad.
    static std::string GetPlacement(CurrencyType type);
    static std::string GetPlacement(MinigameType minigame, CurrencyType type);

    // The present wallet, for scripts.
    double Coin() const { return Get(CurrencyType::Coin).value(); }
    double Gem() const { return Get(CurrencyType::Gem).value(); }
    double Cup() const { return Get(CurrencyType::Cup).value(); }

protected:
    void Init() override;

private:
    std::map<MinigameType, std::map<CurrencyType, CValue<double>>> _data;
    std::map<std::string, UnpaidReward> _owed; // by reason
};

} // namespace Game

namespace CurrencyTypeHelper {
const std::vector<CurrencyType>& All();
}
