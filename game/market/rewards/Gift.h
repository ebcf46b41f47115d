// A reward for the time that was played, and the gifts of each world.
#pragma once
#include "game/market/rewards/Reward.h"

class GiftClock;
class GiftTable;

class Gift : public TimedReward {
    ASSET(Gift, TimedReward)
public:
    int ID = 0; // its own among those of its world
    int RequireMinutes = 0, RequireSeconds = 0;
    int TotalSeconds() const { return RequireSeconds + 60 * RequireMinutes; }
    int RemainSeconds() const; // to be played; none and less once it is there

    bool IsClaimed() const;
    bool IsClaimable() const { return !IsClaimed() && RemainSeconds() <= 0; }
    bool Claim() const override; // false when it isn't due, or there is no room for it: then it can still be claimed
    RewardState State() const override;
    std::string Title() const override;
    float PartWaited() const override { return 1 - float(RemainSeconds()) / float(std::max(TotalSeconds(), 1)); }

private:
    friend GiftTable;
    GiftClock& Clock() const;
    Ref<GiftTable> _table; // that it stands in
};

struct GiftTier {
    RECORD(GiftTier)
    int WorldID = 1; // for readers; the place in the list counts
    std::vector<Ref<Gift>> Gifts;
};

class GiftTable : public Asset {
    ASSET(GiftTable, Asset)
public:
    virtual GiftClock& Clock() const = 0;
    virtual int BestWorld() const = 0;                   // of the player
    const std::vector<Ref<Gift>>& Of(int worldID) const; // the last ones for worlds beyond the list

private:
    void OnInitialize() override;
    std::vector<GiftTier> _tiers;
};
