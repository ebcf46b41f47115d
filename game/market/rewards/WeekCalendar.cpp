/*
 * Works out each day's state from one number, the count of claimed days, and from the date of the
 * last claim. A WeekDay reaches the calendar through its table, asks whether it is due, gives its
 * reward and then lets the calendar move on. Missed dates change nothing, as only claims raise the
 * count.
 */
#include "game/market/rewards/WeekCalendar.h"

#include "engine/base/Format.h"
#include "game/core/extensions/ExtensionsArray.h"

DESCRIBE(WeekDay) { FIELDS(Day) }
DESCRIBE(WeekCalendar) { FIELDS(_claimedDict, _dailyRewardTime, _dailyRewardIndex) }
DESCRIBE(WeekTable) { FIELDS(_configs) }

// With 9 days claimed it is 9 - 9 % 7 = 7, so this week holds days 8 to 14. At 7 the next week has
// begun already.
static int weekBegin(int index) { return index - index % WeekTable::DailyRewardLoop; }

WeekCalendar& WeekDay::Calendar() const { return _table->Calendar(); }
int WeekDay::GetActualDay() const { return weekBegin(Calendar().DailyRewardIndex().value()) + Day; }
bool WeekDay::IsToday() const { return GetActualDay() == Calendar().DailyRewardIndex().value() + 1; }
bool WeekDay::IsClaimed() const { return Calendar().IsClaimed(GetActualDay()); }
bool WeekDay::IsReadyToClaim() const { return IsToday() && Calendar().IsReadyToClaim(); }
bool WeekDay::Claim() const {
    // The reward is given before the calendar changes: if that fails, the day stays ready.
    if (!IsReadyToClaim() || !HandleClaim()) return false;
    Calendar().ClaimToday();
    return true;
}

RewardState WeekDay::State() const {
    return IsClaimed() ? RewardState::Claimed : IsReadyToClaim() ? RewardState::Ready : RewardState::Waiting;
}
std::string WeekDay::Title() const {
    if (!IsToday()) return format("Day {0}", (Day - 1) % WeekTable::DailyRewardLoop + 1);
    return IsReadyToClaim() ? "Today" : "Next Day";
}

void WeekCalendar::BeginWith() {
    _dailyRewardIndex.init(0);
    DailyRewardIndex().setSilently(std::clamp(DailyRewardIndex().value(), 0, 1'000'000));
    // Earlier saves only counted. Nobody sees the weeks before this one.
    const int today = DailyRewardIndex().value();
    // Goes back from the last claimed day to the first of its week: a count of 9 marks 9 and 8. It
    // stops at a day that is marked already.
    for (int day = today; day > weekBegin(today) && !IsClaimed(day); day--) SetClaimed(day);
}
void WeekCalendar::ClaimToday() {
    const int day = DailyRewardIndex().value() + 1;
    // Marked before the count rises, so that whoever hears of the new count finds this day
    // claimed.
    SetClaimed(day);
    DailyRewardIndex().setValue(day);
    MarkTodayClaimed();
}

void WeekTable::OnInitialize() {
    // Until this has run a day has no table, and so can't find its calendar.
    for (const Ref<WeekDay>& day : _configs) day->_table = this;
}
std::vector<Ref<WeekDay>> WeekTable::GetCurrentWeekConfigs(int currentIndex) const {
    std::vector<Ref<WeekDay>> week;
    for (int i = 0; i < std::min(DailyRewardLoop, int(_configs.size())); i++) {
        // With 7 configs and 9 days claimed, place 0 asks for index 7, finds none and takes index
        // 0 instead.
        const Ref<WeekDay> day = ExtensionsArray::GetTry(_configs, weekBegin(currentIndex) + i);
        week.push_back(day ? day : _configs[size_t(i)]);
    }
    return week;
}
