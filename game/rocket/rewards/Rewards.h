// What comes to the player besides his flights: gifts for his time in the spaces, a reward for each day, and a wheel. A
// better space brings better ones.
#pragma once
#include "engine/ui/ThemeNames.h"
#include "game/core/data/CDataBlock.h"
#include "game/core/ui/UIButtons.h"
#include "game/market/rewards/GiftPopup.h"
#include "game/market/rewards/LuckyWheel.h"
#include "game/market/rewards/RewardBadge.h"
#include "game/market/rewards/SpinPurse.h"
#include "game/market/rewards/WeekPopup.h"
#include "game/market/rewards/WheelTable.h"

// ---- gifts ----

class Factory_ZTL_DailyGift : public GiftTable {
    ASSET(Factory_ZTL_DailyGift, GiftTable)
};
namespace Game {
class Data_ZTL_DailyGift : public CDataBlock<Data_ZTL_DailyGift>, public GiftClock {
    RECORD_OF(Data_ZTL_DailyGift, GiftClock)
    const std::vector<Ref<Gift>>& Gifts() const override;

protected:
    void Init() override;
};
} // namespace Game
class ZTL_DailyGift_Manager : public GiftCounter {
    COMPONENT(ZTL_DailyGift_Manager, GiftCounter)
    void onCreate() override; // a new best space brings better gifts
    GiftClock& Clock() const override { return Game::Data_ZTL_DailyGift::instance(); }
};
class ZTL_DailyGift_Button : public RewardBadge {
    COMPONENT(ZTL_DailyGift_Button, RewardBadge)
    bool IsReady() const override { return Game::Data_ZTL_DailyGift::instance().IsContainClaim(); }
    std::string State() const override { return Game::Data_ZTL_DailyGift::instance().NextText(); }
};
class ZTL_DailyGift_Popup : public GiftPopup {
    COMPONENT(ZTL_DailyGift_Popup, GiftPopup)
    GiftClock& Clock() const override { return Game::Data_ZTL_DailyGift::instance(); }
    void OnOpened() override;
};

// ---- seven days ----

class Factory_ZTL_DailyLogin : public WeekTable {
    ASSET(Factory_ZTL_DailyLogin, WeekTable)
};
namespace Game {
class Data_ZTL_DailyLogin : public CDataBlock<Data_ZTL_DailyLogin>, public WeekCalendar {
    RECORD_OF(Data_ZTL_DailyLogin, WeekCalendar)
    const std::vector<Ref<Reward>>& Days() const override { return Asset::only<Factory_ZTL_DailyLogin>().Configs(); }
};
} // namespace Game
class ZTL_DailyLogin_Button : public RewardBadge {
    COMPONENT(ZTL_DailyLogin_Button, RewardBadge)
    bool IsReady() const override { return Game::Data_ZTL_DailyLogin::instance().IsReadyToClaim(); }
};
class ZTL_DailyLogin_Popup : public WeekPopup {
    COMPONENT(ZTL_DailyLogin_Popup, WeekPopup)
    WeekCalendar& Calendar() const override { return Game::Data_ZTL_DailyLogin::instance(); }
};

// ---- the wheel ----

class Factory_ZTL_LuckyWheel : public WheelTable {
    ASSET(Factory_ZTL_LuckyWheel, WheelTable)
};
namespace Game {
class Data_ZTL_LuckyWheel : public CDataBlock<Data_ZTL_LuckyWheel>, public SpinPurse {
    RECORD_OF(Data_ZTL_LuckyWheel, SpinPurse)
    const std::vector<Ref<WheelSlice>>& Slices() const override;

protected:
    void Init() override;
};
} // namespace Game
class ZTL_LuckyWheel_Button : public RewardBadge {
    COMPONENT(ZTL_LuckyWheel_Button, RewardBadge)
    bool IsReady() const override { return Game::Data_ZTL_LuckyWheel::instance().SpinCount().value() > 0; }
    std::string State() const override { return Game::Data_ZTL_LuckyWheel::instance().CountText(); }
};
// Opens it; grey until the player has hatched some eggs, or come to another space.
class ZTL_LuckyWheel_Checker : public UIButtonOpenPopup {
    COMPONENT(ZTL_LuckyWheel_Checker, UIButtonOpenPopup)
    void onAfterFrame() override;
    void Button_OnClick() override;
    static bool IsAvailable();

    CandyName _candy{"leaf"}, _lockedCandy{"stone"};
};
class ZTL_LuckyWheel : public LuckyWheel {
    COMPONENT(ZTL_LuckyWheel, LuckyWheel)
    SpinPurse& Purse() const override { return Game::Data_ZTL_LuckyWheel::instance(); }
    WheelTable& Table() const override { return Asset::only<Factory_ZTL_LuckyWheel>(); }
};
