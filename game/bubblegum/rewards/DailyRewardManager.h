// A gift for each day of a week, and then for the next week. Days are counted when it is created.
#pragma once
#include "engine/base/Clock.h"
#include "game/bubblegum/items/ItemSO.h"
#include "game/toolkit/events/EventChannels.h"

namespace Game::Pelodrin::DailyReward {

ENUM(DayState, Locked, Claimable, Claimed, Missed)

struct DayRewardItem {
    RECORD(DayRewardItem)
    Items::ItemAmounts RewardItems;
    int day = 1; // of the week; each one later than the one before it
};

class DailyRewardManager : public Component {
    COMPONENT(DailyRewardManager, Component)
public:
    const std::vector<DayRewardItem>& DayRewards() const { return _dayRewards; }
    int CurrentDay() const { return _currentDay; }
    DayState GetDayState(int indexInList) const;
    std::vector<bool> IsDayClaimed() const; // by index in the list
    // Nothing happens on days that are claimed already or still to come.
    void ClaimReward(int indexInList, int multiplier);
    void ClaimRewardAtIndex(int indexInList, int multiplier); // whatever day it is
    // Pays a day and marks it as claimed, also when the player has left by then.
    std::function<void()> LateGift(int indexInList) const;
    void SaveData();
    Event<> OnClaimed;

    // Given, and not called by the game yet
    DateTime StartDate() const { return _startDate; }

private:
    void onCreate() override { LoadData(); }
    bool HasDay(int indexInList) const { return indexInList >= 0 && indexInList < int(_dayRewards.size()); }
    void LoadData();
    // The preference is the one place that knows them: a gift may come when nobody is here.
    static std::vector<bool> LoadClaimedDaysData(const std::string& key, size_t days);
    static void MarkClaimed(const std::string& key, size_t days, int indexInList);
    void LoadStartDateData();
    void CalculateCurrentDay();
    void HandleCycleReset();

    std::string systemName = "DailyRewardSystem"; // several weeks can go on side by side
    Ref<Jorrin::JorrinFramework::VoidEventChannelSO> onSaveEventChannelSO;
    std::vector<DayRewardItem> _dayRewards;
    int _currentDay = 1;
    DateTime _startDate; // of this week, in the player's own time
    std::string _startDateKey, _isDayClaimedKey;
};

} // namespace Game::Pelodrin::DailyReward
