// A reward for each day on which the player comes to climb.
#pragma once
#include "game/core/data/CDataBlock.h"
#include "game/market/rewards/RewardBadge.h"
#include "game/market/rewards/WeekPopup.h"

// Holds the rewards of the days as one asset; the record below looks them up there.
class Factory_MRV_DailyReward : public WeekTable {
    ASSET(Factory_MRV_DailyReward, WeekTable)
};

namespace Game {
// The days themselves aren't kept in this record: Days() hands out the table's own list by
// reference, so a change in the table needs no change here.
class DataDailyReward : public CDataBlock<DataDailyReward>, public WeekCalendar {
    RECORD_OF(DataDailyReward, WeekCalendar)
    const std::vector<Ref<Reward>>& Days() const override { return Asset::only<Factory_MRV_DailyReward>().Configs(); }
};
} // namespace Game

// Asks the same record that the popup below works on, so the two can't disagree about a claim.
class DailyReward_Button : public RewardBadge {
    COMPONENT(DailyReward_Button, RewardBadge)
    bool IsReady() const override { return Game::DataDailyReward::instance().IsReadyToClaim(); }
};
class DailyReward_Popup : public WeekPopup {
    COMPONENT(DailyReward_Popup, WeekPopup)
    WeekCalendar& Calendar() const override { return Game::DataDailyReward::instance(); }
};
