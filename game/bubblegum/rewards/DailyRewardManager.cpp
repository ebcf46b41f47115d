/*
 * Counts days from a kept start date, derives the state of each gift from that count and pays the
 * gifts that are claimed. Creation runs LoadData, whose steps build on one another: keys, start
 * date, current day, then the move into a new cycle. Claimed flags live as text in the preferences
 * and are read afresh for each question, so a gift paid by a LateGift function shows up here as
 * well. ClaimReward checks the state and leaves the paying to ClaimRewardAtIndex, which marks,
 * saves and then tells the listeners.
 */
#include "game/bubblegum/rewards/DailyRewardManager.h"

#include "engine/base/Text.h"
#include "engine/storage/Preferences.h"
#include "game/bubblegum/player/PlayerDataManager.h"

namespace Game::Pelodrin::DailyReward {

DESCRIBE(DayRewardItem) { FIELDS(RewardItems, day) }
DESCRIBE(DailyRewardManager) {
    NEEDED(onSaveEventChannelSO)
    FIELDS(systemName, _dayRewards)
    OPERATIONS(SaveData)
    d.also("DayRewards", "_dayRewards");
}

// ---- days ----

DayState DailyRewardManager::GetDayState(int indexInList) const {
    const int day = _dayRewards[size_t(indexInList)].day;
    // Claimed is asked before the days are compared, so a paid day stays Claimed when it is past.
    // On day 3 with flags True,False,False the first three days are Claimed, Missed and Claimable.
    // The index is not checked here.
    if (IsDayClaimed()[size_t(indexInList)]) return DayState::Claimed;
    return day < _currentDay ? DayState::Missed : day == _currentDay ? DayState::Claimable : DayState::Locked;
}

void DailyRewardManager::ClaimReward(int indexInList, int multiplier) {
    if (!HasDay(indexInList)) return logError(format("Invalid day index: {}", indexInList));
    const DayState state = GetDayState(indexInList);
    if (state == DayState::Locked)
        logWarning(
            format("Cannot claim reward for day {} in state {}", _dayRewards[size_t(indexInList)].day, "Locked"));
    else if (state != DayState::Claimed)
        ClaimRewardAtIndex(indexInList, multiplier);
}

// Ignores the state, so a claimed day pays again: the popup adds the second share of a gift this
// way. With multiplier 0 the amounts are zero, yet the day is still marked and OnClaimed is
// raised.
void DailyRewardManager::ClaimRewardAtIndex(int indexInList, int multiplier) {
    if (!HasDay(indexInList)) return logError(format("Invalid index: {}", indexInList));
    const DayRewardItem& reward = _dayRewards[size_t(indexInList)];
    if (reward.RewardItems.empty())
        return logError(format("No reward items configured for day {}, at index {}", reward.day, indexInList));
    for (auto& [item, amount] : reward.RewardItems)
        PlayerData::PlayerDataManager::Instance()->AddToInventory(item, multiplier * amount);
    // Must come before OnClaimed, because listeners ask for the states again and have to find this
    // day Claimed.
    MarkClaimed(_isDayClaimedKey, _dayRewards.size(), indexInList);
    logInfo(format("Claimed reward for day {} with multiplier {}", reward.day, multiplier));
    SaveData();
    OnClaimed();
}

// The returned function holds copies of the items, the key and the number of days, and no pointer
// to the manager, so it works after the manager is gone. It does not raise OnClaimed: the caller
// has to refresh its own view.
std::function<void()> DailyRewardManager::LateGift(int indexInList) const {
    std::vector<std::pair<Ref<Items::ItemSO>, int64_t>> gift;
    for (auto& [item, amount] : _dayRewards[size_t(indexInList)].RewardItems) gift.emplace_back(item, amount);
    return [gift, key = _isDayClaimedKey, days = _dayRewards.size(), indexInList] {
        for (auto& [item, amount] : gift) PlayerData::PlayerDataManager::Receive(item, amount);
        MarkClaimed(key, days, indexInList);
    };
}

// ---- what is kept ----

void DailyRewardManager::LoadData() {
    _startDateKey = systemName + "_StartDate";
    _isDayClaimedKey = systemName + "_IsDayClaimed";
    LoadStartDateData();
    CalculateCurrentDay();
    HandleCycleReset();
}

std::vector<bool> DailyRewardManager::IsDayClaimed() const {
    return LoadClaimedDaysData(_isDayClaimedKey, _dayRewards.size());
}

// Empty pieces are skipped, so empty text gives no flags and then one false for each day. A list
// shorter than days is replaced by false throughout, not filled up.
std::vector<bool> DailyRewardManager::LoadClaimedDaysData(const std::string& key, size_t days) {
    const std::string kept = preferences().getText(key);
    std::vector<bool> claimed;
    for (std::string_view flag : split(kept, ','))
        if (!flag.empty()) claimed.push_back(flag == "True");
    if (claimed.size() < days) claimed.assign(days, false);
    return claimed;
}

// Reads, changes one flag and writes the whole list back: with 3 days, nothing kept and index 1 it
// writes "False,True,False".
void DailyRewardManager::MarkClaimed(const std::string& key, size_t days, int indexInList) {
    std::vector<bool> claimed = LoadClaimedDaysData(key, days);
    claimed[size_t(indexInList)] = true;
    std::string flags;
    for (bool isClaimed : claimed) flags += std::string(flags.empty() ? "" : ",") + (isClaimed ? "True" : "False");
    preferences().setText(key, flags);
}

void DailyRewardManager::LoadStartDateData() {
    _startDate = preferences().getTime(_startDateKey);
    if (_startDate > DateTime()) return;
    _startDate = localNow().date();
    preferences().setTime(_startDateKey, _startDate);
    // Flags kept without a start date belong to no week, so the new one begins with none.
    preferences().setText(_isDayClaimedKey, "");
}

void DailyRewardManager::CalculateCurrentDay() {
    // The start day itself is day 1: from the 10th to the 12th are two whole days, which gives 3.
    // A clock set to before the start gives 0 or less, and unclaimed days are then Locked.
    _currentDay = int((localNow().date().ticks - _startDate.ticks) / DateTime::ticksPerDay) + 1;
}

void DailyRewardManager::HandleCycleReset() {
    const int last = _dayRewards.empty() ? 0 : _dayRewards.back().day;
    if (last < 1 || _currentDay <= last) return;
    // Moves on by whole cycles, so the weekly rhythm stays as it was instead of starting today.
    // With last 7 and current day 16, 15 / 7 is 2, the start moves 14 days and the current day
    // becomes 2. A last below 1 has returned above, before it could divide.
    _startDate = _startDate.plusDays(last * ((_currentDay - 1) / last));
    preferences().setText(_isDayClaimedKey, "");
    preferences().setTime(_startDateKey, _startDate);
    CalculateCurrentDay();
    logInfo(format("Cycle reset - Current Day: {}, Start Date: {}", _currentDay, _startDate.text()));
}

void DailyRewardManager::SaveData() {
    preferences().setTime(_startDateKey, _startDate);
    onSaveEventChannelSO->RaiseEvent();
}

} // namespace Game::Pelodrin::DailyReward
