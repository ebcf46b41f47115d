#include "game/market/rewards/WeekCalendar.h"

#include "game/core/extensions/ExtensionsArray.h"

DESCRIBE(WeekCalendar) { FIELDS(_dailyRewardIndex, _dailyRewardTime) }
DESCRIBE(WeekTable) { FIELDS(_configs) }

Ref<Reward> WeekCalendar::Day(int day) const {
    const int weeksBefore = DaysClaimed() / DailyRewardLoop;
    Ref<Reward> reward = ExtensionsArray::GetTry(Days(), weeksBefore * DailyRewardLoop + day);
    return reward ? reward : ExtensionsArray::GetTry(Days(), day);
}

bool WeekCalendar::ClaimToday() {
    Ref<Reward> today = Day(DaysClaimed() % DailyRewardLoop);
    if (!today || !IsReadyToClaim()) return false;
    // First: a pet is saved as soon as it comes.
    const int index = std::exchange(_dailyRewardIndex, DaysClaimed() + 1);
    const DateTime time = std::exchange(_dailyRewardTime, utcNow().date());
    if (today->Claim()) return true;
    _dailyRewardIndex = index;
    _dailyRewardTime = time;
    return false;
}
