// A reward for each day on which the player comes to dig or to throw bombs.
#pragma once
#include "game/market/rewards/RewardBadge.h"
#include "game/market/rewards/WeekPopup.h"

namespace Game::DigMode {

using DigMode_DailyReward_Type = DailyReward_Type;
using DigMode_DailyReward_Config = WeekDay;
using DigMode_DailyReward_Item = RewardCard;

// Sets up the daily reward from the shared week templates. The record is given the claim event as
// a template argument, and the factory is given the record. The button asks the record whether a
// day is ready, while the popup gets its table from the single factory asset.
struct DigMode_Event_DailyReward_Claimed {
    Ref<DigMode_DailyReward_Config> Config;
};

class DigMode_DataDailyReward : public WeekBlock<DigMode_DataDailyReward, DigMode_Event_DailyReward_Claimed> {
    RECORD_OF(DigMode_DataDailyReward, WeekCalendar)
};

// Names the record as its argument, so that one has to be declared above.
class DigMode_Factory_DailyReward : public WeekFactory<DigMode_Factory_DailyReward, DigMode_DataDailyReward> {
    ASSET(DigMode_Factory_DailyReward, WeekTable)
};

class DigMode_DailyReward_Button : public RewardBadge {
    COMPONENT(DigMode_DailyReward_Button, RewardBadge)
    bool IsReady() const override { return DigMode_DataDailyReward::IsReadyToClaim(); }
};
class DigMode_DailyReward_Popup : public WeekPopup {
    COMPONENT(DigMode_DailyReward_Popup, WeekPopup)
    WeekTable& Table() const override { return Asset::only<DigMode_Factory_DailyReward>(); }
    bool Flies() const override { return true; }
    void OnOpened() override;
    void OnClosed() override;
};

} // namespace Game::DigMode
