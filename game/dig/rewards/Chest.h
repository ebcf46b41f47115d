// Chests that open for free from time to time, and earlier for a video or a price. One of the things that a chest shows
// comes out; a tool only as long as the player hasn't got it.
#pragma once
#include "game/core/data/CDataBlock.h"
#include "game/market/goods/Good.h"
#include "game/market/rewards/Reward.h"

namespace DiggerMode::Chest {

class ChestDataSO : public Asset {
    ASSET(ChestDataSO, Asset)
public:
    class Reward;
    int ID = 0; // its own among all chests
    std::string Name;
    Sprite Thumbnail;
    bool IsAd = true; // whoever can't wait watches a video, or else pays
    ::CurrencyType CurrencyType = ::CurrencyType::Coin;
    CompactNumber Price;
    float OpenDurationSecond = 0; // from one opening to the next
    std::vector<Ref<Reward>> Rewards;

    double PriceConverted() const { return Price.Number(); }
    std::vector<Ref<Reward>> Claimable() const; // what can come out now
    Ref<Reward> Waiting() const;                // what has come out, until the player has it

private:
    void OnInitialize() override;
};

class ChestDataSO::Reward : public ::Reward {
    ASSET(Reward, ::Reward)
public:
    RarityType Rarity = RarityType::Common;
    float UnlockChance = 0;  // against those of the others; players see it as a part of 1
    Sprite thumbnail;        // of a currency, in place of its own
    Ref<Good> Pickaxe, Bomb; // where the type says so

    Ref<Good> Tool() const; // one of the two
    Sprite Thumbnail() const override;
    std::string_view Prefix() const { return IsCurrency() ? "x" : ""; }
    std::string Desc() const override { return IsCurrency() ? std::string(Prefix()) + Value.Text() : ""; }
    bool IsOwned() const { return Tool() && Tool()->IsUnlocked(); }
    bool Receive(int times = 1) const; // false, and the player was told, when there is no room for it: then it waits on
    void Reveal() const;               // pets and tools

private:
    friend ChestDataSO;
    Ref<ChestDataSO> _chest; // that it lies in
};
using ChestReward = ChestDataSO::Reward;

// When each chest can be opened again, and what the player hasn't taken yet.
class ChestDataBase : public CDataBlock<ChestDataBase> {
    RECORD(ChestDataBase)
public:
    static int64_t NowUnix() { return unixSeconds(); }
    static void Ensure(int ID) { instance()._nextOpenUnix.try_emplace(ID); } // a new one can be opened
    static bool CanOpen(int ID) { return GetRemaining(ID) <= 0; }
    static int64_t GetRemaining(int ID); // seconds
    static void SetCooldown(int ID, float seconds);
    static void SetCanOpenNow(int ID) { instance()._nextOpenUnix[ID] = NowUnix() - 1; }
    static void LimitCooldown(int ID, float seconds); // for whose clock was ahead when it began

    // The place of what has come out among its chest's rewards.
    static std::map<int, int>& Waiting() { return instance()._waiting; }

    // Given, and not called by the game yet
    static DateTime GetNextOpenAt(int ID) { return DateTime::fromUnixSeconds(instance()._nextOpenUnix[ID]); }

private:
    std::map<int, int64_t> _nextOpenUnix; // seconds since 1970
    std::map<int, int> _waiting;
};

} // namespace DiggerMode::Chest
