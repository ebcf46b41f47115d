// A reward for each day on which the player comes to dig or to throw bombs.
#pragma once
#include "game/core/data/CDataBlock.h"
#include "game/market/rewards/RewardBadge.h"
#include "game/market/rewards/WeekPopup.h"

namespace Game::DigMode {

// Joins a calendar of daily rewards to the asset that lists them. The record takes its days from
// the single table asset, and both the button and the popup work on the one instance of that
// record, so they agree on what can be claimed.
class DigMode_Factory_DailyReward : public WeekTable {
    ASSET(DigMode_Factory_DailyReward, WeekTable)
};

class DigMode_DataDailyReward : public CDataBlock<DigMode_DataDailyReward>, public WeekCalendar {
    RECORD_OF(DigMode_DataDailyReward, WeekCalendar)
    const std::vector<Ref<Reward>>& Days() const override {
        // Returned by reference, so the list has to live on in the asset and not be built here.
        return Asset::only<DigMode_Factory_DailyReward>().Configs();
    }
};

class DigMode_DailyReward_Button : public RewardBadge {
    COMPONENT(DigMode_DailyReward_Button, RewardBadge)
    bool IsReady() const override { return DigMode_DataDailyReward::instance().IsReadyToClaim(); }
};
class DigMode_DailyReward_Popup : public WeekPopup {
    COMPONENT(DigMode_DailyReward_Popup, WeekPopup)
    WeekCalendar& Calendar() const override { return DigMode_DataDailyReward::instance(); }
    void OnClaimed(const Reward& day) override;
    void OnOpened() override;
    void OnClosed() override;
};

} // namespace Game::DigMode
