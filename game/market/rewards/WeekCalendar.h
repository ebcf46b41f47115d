// A reward for each day of the calendar (UTC) on which the player comes, as a part of the minigame's save block. Who
// misses days goes on with the next one; after seven a new week begins.
//
//   class DigMode_DataDailyReward : public CDataBlock<DigMode_DataDailyReward>, public WeekCalendar {
//       RECORD_OF(DigMode_DataDailyReward, WeekCalendar)
//       const std::vector<Ref<Reward>>& Days() const override { return Asset::only<...>().Configs(); }
//   };
#pragma once
#include "game/market/rewards/Reward.h"
#include "game/market/rewards/RewardDay.h"

class WeekCalendar {
    RECORD(WeekCalendar)
    static constexpr int DailyRewardLoop = 7; // days of a week

    virtual ~WeekCalendar() = default;
    virtual const std::vector<Ref<Reward>>& Days() const = 0; // week after week; then the first one again

    // ---- the days of this week, from 0 on ----
    Ref<Reward> Day(int day) const;                                                // none when there are too few
    bool IsToday(int day) const { return day == DaysClaimed() % DailyRewardLoop; } // the next to be claimed
    bool IsClaimed(int day) const { return day < DaysClaimed() % DailyRewardLoop; }

    bool IsReadyToClaim() { return isNewDay(_dailyRewardTime); }
    bool ClaimToday(); // false when it isn't due, or there is no room for it: then it can still be claimed

private:
    int DaysClaimed() const { return std::clamp(_dailyRewardIndex, 0, 1'000'000); } // whatever the file says

    int _dailyRewardIndex = 0; // days that were claimed
    DateTime _dailyRewardTime; // the date of the last one
};

// All the days there are, where a minigame needs no more than that.
class WeekTable : public Asset {
    ASSET(WeekTable, Asset)
public:
    const std::vector<Ref<Reward>>& Configs() const { return _configs; }

private:
    std::vector<Ref<Reward>> _configs;
};
