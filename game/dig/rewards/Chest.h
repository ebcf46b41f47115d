// Chests that open for free from time to time, and earlier for a video or a price. One of the things that a chest shows
// comes out; a tool only as long as the player hasn't got it.
#pragma once
#include "game/core/data/CDataBlock.h"
#include "game/market/goods/Good.h"
#include "game/market/rewards/Reward.h"

namespace DiggerMode::Chest {

class ChestReward : public Reward {
    ASSET(ChestReward, Reward)
public:
    RarityType Rarity = RarityType::Common;
    float UnlockChance = 0; // against those of the others; players see it as a part of 1
    Ref<Good> Tool;         // a pickaxe or a bomb

    Sprite Thumbnail() const override;
    std::string Desc() const override { return Currency() ? "x" + Value : ""; }
    bool IsOwned() const { return Tool && Tool->IsUnlocked(); }
    bool Receive(int times = 1) const; // false, and the player was told, when there is no room for it
    void Reveal() const;               // pets and tools
};

class ChestDataSO : public Asset {
    ASSET(ChestDataSO, Asset)
public:
    int ID = 0; // its own among all chests
    std::string Name;
    Sprite Thumbnail;
    bool IsAd = true; // whoever can't wait watches a video, or else pays
    ::CurrencyType CurrencyType = ::CurrencyType::Coin;
    std::string Price;            // a compact number
    float OpenDurationSecond = 0; // from one opening to the next
    std::vector<Ref<ChestReward>> Rewards;

    double PriceConverted() const;
    std::vector<Ref<ChestReward>> Claimable() const; // what can come out now
    int Draw() const;                                // which of these comes out; -1 when there is none

    // Which of these has come out, and its rest begins; -1 when there is none, or it still rests. Whatever interrupts
    // the player, it comes out again until he has taken it.
    int Open() const;
    Ref<ChestReward> Waiting() const; // what has come out; none when he has it
    bool Take(int times = 1) const;   // false when there is no room for it: then it waits on

private:
    Ref<ChestReward> DrawAndKeep() const;
};

// When each chest can be opened again, and what the player hasn't taken yet.
class ChestDataBase : public CDataBlock<ChestDataBase> {
    RECORD(ChestDataBase)
public:
    static bool CanOpen(int ID) { return GetRemaining(ID) <= 0; }
    static int64_t GetRemaining(int ID); // seconds
    static void SetCooldown(int ID, float seconds);
    static void LimitCooldown(int ID, float seconds); // for whose clock was ahead when it began

private:
    friend ChestDataSO;
    std::map<int, int64_t> _nextOpenUnix; // seconds since 1970
    std::map<int, int> _waiting;          // the place of what has come out among its chest's rewards
};

} // namespace DiggerMode::Chest
