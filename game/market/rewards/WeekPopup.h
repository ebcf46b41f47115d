// The seven days of a week of rewards.
//
//   class DigMode_DailyReward_Popup : public WeekPopup {
//       COMPONENT(DigMode_DailyReward_Popup, WeekPopup)
//       WeekTable& Table() const override { return Asset::only<DigMode_Factory_DailyReward>(); }
//   };
//
// Its template extends market/week.
#pragma once
#include "game/market/rewards/RewardPopup.h"
#include "game/market/rewards/WeekCalendar.h"

class WeekPopup : public RewardPopup {
    COMPONENT(WeekPopup, RewardPopup)
public:
    void Initialize();  // with the days of this week, until it closes
    void ForceUpdate(); // all cards

protected:
    virtual WeekTable& Table() const = 0;
    void onCreate() override; // classes that override it call it first

private:
    void onFrame() override; // developers go on to the next day by T
    void Claim(int place);

    std::vector<Ref<RewardCard>> _items; // one for each day
    std::vector<Ref<WeekDay>> _week;
};
