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
    if (!today || !IsReadyToClaim() || !today->Claim()) return false;
    _dailyRewardIndex = DaysClaimed() + 1;
    _dailyRewardTime = utcNow().date();
    return true;
}
