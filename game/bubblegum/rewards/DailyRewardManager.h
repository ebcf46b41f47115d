// A gift for each day of a week, and then for the next week. Days are counted when it is created, and whenever the
// player comes back to the game.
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
    DateTime StartDate() const { return _startDate; }
    DayState GetDayState(int indexInList) const;
    // What lies before the player now. As long as he hasn't claimed it no new day begins.
    const Items::ItemAmounts& Offer(int indexInList);
    // Nothing happens on days that are claimed already or still to come.
    void ClaimReward(int indexInList, int multiplier);
    void ClaimRewardAtIndex(int indexInList, int multiplier); // whatever day it is
    void SaveData();
    Event<> OnDaysCounted; // again

private:
    void onCreate() override { LoadData(); }
    void onFocus(bool focused) override {
        if (focused) CountDays();
    }
    bool HasDay(int indexInList) const { return indexInList >= 0 && indexInList < int(_dayRewards.size()); }
    void CountDays();
    void LoadData();
    void LoadClaimedDaysData();
    void LoadStartDateData();
    void CalculateCurrentDay();
    void HandleCycleReset();

    std::string systemName = "DailyRewardSystem"; // several weeks can go on side by side
    Ref<Jorrin::JorrinFramework::VoidEventChannelSO> onSaveEventChannelSO;
    std::vector<DayRewardItem> _dayRewards;
    std::vector<char> _isDayClaimed;
    int _currentDay = 1;
    bool _isOffered = false;
    DateTime _startDate; // of this week, in the player's own time
    std::string _startDateKey, _isDayClaimedKey;
};

} // namespace Game::Pelodrin::DailyReward
