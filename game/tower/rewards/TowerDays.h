// A reward for each day on which the player comes to climb.
#pragma once
#include "game/market/rewards/RewardBadge.h"
#include "game/market/rewards/WeekPopup.h"

using DailyReward_Config = WeekDay;
using DailyReward_Item = RewardCard;

// Carries the day that was claimed; the record below takes this type as a template argument.
struct Event_MRV_DailyReward_Claimed {
    Ref<DailyReward_Config> Config;
};

namespace Game {
// One record for the whole game; it is bound to its claim event at compile time.
class DataDailyReward : public WeekBlock<DataDailyReward, Event_MRV_DailyReward_Claimed> {
    RECORD_OF(DataDailyReward, WeekCalendar)
};
} // namespace Game

// Takes the record as a template argument, so the record has to be declared before it.
class Factory_MRV_DailyReward : public WeekFactory<Factory_MRV_DailyReward, Game::DataDailyReward> {
    ASSET(Factory_MRV_DailyReward, WeekTable)
};

class DailyReward_Button : public RewardBadge {
    COMPONENT(DailyReward_Button, RewardBadge)
    bool IsReady() const override { return Game::DataDailyReward::IsReadyToClaim(); }
};
// Hands its base the table, not the record; the button above asks the record directly.
class DailyReward_Popup : public WeekPopup {
    COMPONENT(DailyReward_Popup, WeekPopup)
    WeekTable& Table() const override { return Asset::only<Factory_MRV_DailyReward>(); }
};
