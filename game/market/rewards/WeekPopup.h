// The seven days of a week of rewards.
//
//   class DigMode_DailyReward_Popup : public WeekPopup {
//       COMPONENT(DigMode_DailyReward_Popup, WeekPopup)
//       WeekCalendar& Calendar() const override { return DigMode_DataDailyReward::instance(); }
//       void OnClaimed(const Reward& day) override { ... }
//   };
//
// Its template extends market/week.
#pragma once
#include "game/market/rewards/RewardCard.h"
#include "game/market/rewards/RewardPopup.h"
#include "game/market/rewards/WeekCalendar.h"

class WeekPopup : public RewardPopup {
    COMPONENT(WeekPopup, RewardPopup)
protected:
    virtual WeekCalendar& Calendar() const = 0;
    virtual void OnClaimed(const Reward& day) { day.Ring(); } // the player has it
    void onCreate() override;                                 // classes that override it call it first

private:
    void UpdateGUI();
    void Claim(int day);

    std::vector<Ref<RewardCard>> _items; // one for each day
};
