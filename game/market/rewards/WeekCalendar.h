// A reward for each day of the calendar (UTC) on which the player comes, as the minigame's save block. Who misses days
// goes on with the next one; after seven a new week begins.
//
//   class DataDailyReward : public WeekBlock<DataDailyReward, Event_MRV_DailyReward_Claimed> {
//       RECORD_OF(DataDailyReward, WeekCalendar)
//   };
//   class Factory_MRV_DailyReward : public WeekFactory<Factory_MRV_DailyReward, DataDailyReward> {
//       ASSET(Factory_MRV_DailyReward, WeekTable)
//   };
#pragma once
#include <map>

#include "engine/base/StaticBus.h"
#include "game/core/data/CDataBlock.h"
#include "game/market/rewards/Reward.h"
#include "game/market/rewards/RewardDay.h"

class WeekCalendar;
class WeekTable;

ENUM(DailyReward_Type, Coin, Gem, Pet)

class WeekDay : public TimedReward {
    ASSET(WeekDay, TimedReward)
public:
    int Day = 1;              // of its week
    int GetActualDay() const; // from 1 on, this week

    bool IsToday() const; // the next to be claimed
    bool IsClaimed() const;
    bool IsReadyToClaim() const;
    bool Claim() const override; // false when it isn't due, or there is no room for it: then it can still be claimed
    RewardState State() const override;
    std::string Title() const override;

    // Given, and not called by the game yet
    DailyReward_Type Type() const { return Pet ? DailyReward_Type::Pet : DailyReward_Type(Reward::Type); }

private:
    friend WeekTable;
    WeekCalendar& Calendar() const;
    Ref<WeekTable> _table; // that it stands in
};

class WeekCalendar {
    RECORD(WeekCalendar)
    virtual ~WeekCalendar() = default;

    CValue<int>& DailyRewardIndex() { return *_dailyRewardIndex; } // days that were claimed
    void AddFakeDay(int days) { moveBack(_dailyRewardTime, days); }

    bool IsReadyToClaim() const { return isNewDay(_dailyRewardTime); }
    bool IsClaimed(int day) { return _claimedDict[day]; } // by its actual number
    void SetClaimed(int day) { _claimedDict[day] = true; }
    void ClaimToday(); // the next one; its reward is given by who asks
    void MarkTodayClaimed() { _dailyRewardTime = utcNow().date(); }

    virtual void TellClaimed(const Ref<WeekDay>& day) = 0;

    // Given, and not called by the game yet
    DateTime LastClaimedTime() const { return _dailyRewardTime; }
    void SetLastClaimedTime(DateTime time) { _dailyRewardTime = time; }

protected:
    void BeginWith(); // what the file lacks or can't mean

    std::map<int, bool> _claimedDict;
    DateTime _dailyRewardTime; // the date of the last one
    Saved<CValue<int>> _dailyRewardIndex;
};

template<class Block, class Claimed> class WeekBlock : public CDataBlock<Block>, public WeekCalendar {
public:
    static bool IsReadyToClaim() { return all().IsReadyToClaim(); }
    void TellClaimed(const Ref<WeekDay>& day) override { StaticBus<Claimed>::Post({day}); }

    // Given, and not called by the game yet
    static CValue<int>& DailyRewardIndex() { return all().DailyRewardIndex(); }
    static DateTime LastClaimedTime() { return all().LastClaimedTime(); }
    static void SetLastClaimedTime(DateTime time) { all().SetLastClaimedTime(time); }
    static void AddFakeDay(int days) { all().AddFakeDay(days); }
    static bool IsClaimed(int day) { return all().IsClaimed(day); }
    static void SetClaimed(int day) { all().SetClaimed(day); }
    static void ClaimToday() { all().ClaimToday(); }
    static void MarkTodayClaimed() { all().MarkTodayClaimed(); }

protected:
    void Init() override {
        CDataBlock<Block>::Init();
        BeginWith();
    }

private:
    static WeekCalendar& all() { return Block::instance(); }
};

// All the days there are, week after week.
class WeekTable : public Asset {
    ASSET(WeekTable, Asset)
public:
    static constexpr int DailyRewardLoop = 7; // days of a week

    virtual WeekCalendar& Calendar() const = 0;
    const std::vector<Ref<WeekDay>>& Configs() const { return _configs; }
    // The week in which so many days were claimed; the first one again for those beyond the list.
    std::vector<Ref<WeekDay>> GetCurrentWeekConfigs(int currentIndex) const;

private:
    void OnInitialize() override;
    std::vector<Ref<WeekDay>> _configs;
};

template<class Factory, class Block> class WeekFactory : public WeekTable {
public:
    // Given, and not called by the game yet
    static const std::vector<Ref<WeekDay>>& Configs() { return all().Configs(); }
    static std::vector<Ref<WeekDay>> GetCurrentWeekConfigs(int currentIndex) {
        return all().GetCurrentWeekConfigs(currentIndex);
    }

private:
    static const WeekTable& all() { return Asset::only<Factory>(); }
    WeekCalendar& Calendar() const override { return Block::instance(); }
};
