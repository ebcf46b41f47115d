// A reward for the time that was played, and the gifts of each world.
#pragma once
#include "game/market/rewards/Reward.h"

class Gift : public Reward {
    ASSET(Gift, Reward)
public:
    int ID = 0; // its own among those of its world
    int RequireMinutes = 0, RequireSeconds = 0;
    int TotalSeconds() const { return RequireSeconds + 60 * RequireMinutes; }
};

struct GiftTier {
    RECORD(GiftTier)
    int WorldID = 1; // for readers; the place in the list counts
    std::vector<Ref<Gift>> Gifts;
};

class GiftTable : public Asset {
    ASSET(GiftTable, Asset)
public:
    const std::vector<Ref<Gift>>& Get(int world) const; // the last ones for worlds beyond the list

private:
    std::vector<GiftTier> _tiers;
};
