#include "game/bubblegum/rewards/DailyRewardManager.h"

#include "engine/base/Text.h"
#include "engine/storage/Preferences.h"
#include "game/bubblegum/player/PlayerDataManager.h"

namespace Game::Pelodrin::DailyReward {

DESCRIBE(DayRewardItem) { FIELDS(RewardItems, day) }
DESCRIBE(DailyRewardManager) {
    NEEDED(onSaveEventChannelSO)
    FIELDS(systemName, _dayRewards)
}

// ---- days ----

DayState DailyRewardManager::GetDayState(int indexInList) const {
    const int day = _dayRewards[size_t(indexInList)].day;
    if (_isDayClaimed[size_t(indexInList)]) return DayState::Claimed;
    return day < _currentDay ? DayState::Missed : day == _currentDay ? DayState::Claimable : DayState::Locked;
}

const Items::ItemAmounts& DailyRewardManager::Offer(int indexInList) {
    _isOffered = true;
    return _dayRewards[size_t(indexInList)].RewardItems;
}

void DailyRewardManager::ClaimReward(int indexInList, int multiplier) {
    _isOffered = false;
    if (!HasDay(indexInList)) return logError(format("Invalid day index: {}", indexInList));
    const DayState state = GetDayState(indexInList);
    if (state == DayState::Locked)
        logWarning(
            format("Cannot claim reward for day {} in state {}", _dayRewards[size_t(indexInList)].day, "Locked"));
    else if (state != DayState::Claimed)
        ClaimRewardAtIndex(indexInList, multiplier);
}

void DailyRewardManager::ClaimRewardAtIndex(int indexInList, int multiplier) {
    if (!HasDay(indexInList)) return logError(format("Invalid index: {}", indexInList));
    const DayRewardItem& reward = _dayRewards[size_t(indexInList)];
    if (reward.RewardItems.empty())
        return logError(format("No reward items configured for day {}, at index {}", reward.day, indexInList));
    for (auto& [item, amount] : reward.RewardItems)
        PlayerData::PlayerDataManager::Instance()->AddToInventory(item, multiplier * amount);
    _isDayClaimed[size_t(indexInList)] = true;
    logInfo(format("Claimed reward for day {} with multiplier {}", reward.day, multiplier));
    SaveData();
    CountDays();
}

// ---- what is kept ----

void DailyRewardManager::CountDays() {
    if (_isOffered) return;
    LoadData();
    OnDaysCounted();
}

void DailyRewardManager::LoadData() {
    _startDateKey = systemName + "_StartDate";
    _isDayClaimedKey = systemName + "_IsDayClaimed";
    LoadClaimedDaysData();
    LoadStartDateData();
    CalculateCurrentDay();
    HandleCycleReset();
}

void DailyRewardManager::LoadClaimedDaysData() {
    const std::string kept = preferences().getText(_isDayClaimedKey);
    _isDayClaimed.clear();
    for (std::string_view flag : split(kept, ','))
        if (!flag.empty()) _isDayClaimed.push_back(flag == "True");
    if (_isDayClaimed.size() < _dayRewards.size()) _isDayClaimed.assign(_dayRewards.size(), false);
}

void DailyRewardManager::LoadStartDateData() {
    const DateTime today = localNow().date();
    _startDate = preferences().getTime(_startDateKey);
    // A start that lies ahead comes from a clock that was.
    if (_startDate > DateTime() && _startDate <= today) return;
    _startDate = today;
    _isDayClaimed.assign(_dayRewards.size(), false);
    preferences().setTime(_startDateKey, _startDate);
    preferences().setText(_isDayClaimedKey, "");
}

void DailyRewardManager::CalculateCurrentDay() {
    _currentDay = int((localNow().date().ticks - _startDate.ticks) / DateTime::ticksPerDay) + 1;
}

void DailyRewardManager::HandleCycleReset() {
    const int last = _dayRewards.empty() ? 0 : _dayRewards.back().day;
    if (last < 1 || _currentDay <= last) return;
    _startDate = _startDate.plusDays(last * ((_currentDay - 1) / last));
    _isDayClaimed.assign(_dayRewards.size(), false);
    CalculateCurrentDay();
    SaveData();
    logInfo(format("Cycle reset - Current Day: {}, Start Date: {}", _currentDay, _startDate.text()));
}

void DailyRewardManager::SaveData() {
    std::string flags;
    for (char claimed : _isDayClaimed) flags += std::string(flags.empty() ? "" : ",") + (claimed ? "True" : "False");
    preferences().setTime(_startDateKey, _startDate);
    preferences().setText(_isDayClaimedKey, flags);
    onSaveEventChannelSO->RaiseEvent();
}

} // namespace Game::Pelodrin::DailyReward
