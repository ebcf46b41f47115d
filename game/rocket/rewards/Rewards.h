// What comes to the player besides his flights: gifts for his time in the spaces, a reward for each day, and a wheel. A
// better space brings better ones.
#pragma once
#include "engine/ui/ThemeNames.h"
#include "game/core/ui/UIButtons.h"
#include "game/market/rewards/GiftPopup.h"
#include "game/market/rewards/LuckyWheel.h"
#include "game/market/rewards/RewardBadge.h"
#include "game/market/rewards/SpinPurse.h"
#include "game/market/rewards/WeekPopup.h"
#include "game/market/rewards/WheelTable.h"
#include "game/rocket/spaces/Data_ZTL.h"

// ---- gifts ----

using ZTL_DailyGift_Config = Gift;
using ZTL_DailyGift_Space = GiftTier;
using ZTL_DailyGift_Data = GiftData;
using ZTL_DailyGift_Item = RewardCard;

struct Event_ZTL_DailyGift_Claimed {
    Ref<ZTL_DailyGift_Config> Config;
};
struct Event_ZTL_DailyGift_Reset {};
struct Event_ZTL_DailyGift_SkipAll {};

class Factory_ZTL_DailyGift;
namespace Game {
class Data_ZTL_DailyGift : public GiftBlock<Data_ZTL_DailyGift, Factory_ZTL_DailyGift, Event_ZTL_DailyGift_Claimed,
                                            Event_ZTL_DailyGift_Reset, Event_ZTL_DailyGift_SkipAll> {
    RECORD_OF(Data_ZTL_DailyGift, GiftClock)
};
} // namespace Game
class Factory_ZTL_DailyGift
    : public GiftFactory<Factory_ZTL_DailyGift, Game::Data_ZTL_DailyGift, &Game::Data_ZTL::BestSpace> {
    ASSET(Factory_ZTL_DailyGift, GiftTable)
};
class ZTL_DailyGift_Manager : public GiftCounter {
    COMPONENT(ZTL_DailyGift_Manager, GiftCounter)
public:
    static Ref<ZTL_DailyGift_Manager> Instance() { return World::running<ZTL_DailyGift_Manager>(); }

private:
    void onCreate() override; // a new best space brings better gifts
    GiftClock& Clock() const override { return Game::Data_ZTL_DailyGift::instance(); }
};
class ZTL_DailyGift_Button : public RewardBadge {
    COMPONENT(ZTL_DailyGift_Button, RewardBadge)
    bool IsReady() const override { return Game::Data_ZTL_DailyGift::IsContainClaim(); }
    std::string State() const override { return Game::Data_ZTL_DailyGift::NextText(); }
};
class ZTL_DailyGift_Popup : public GiftPopup {
    COMPONENT(ZTL_DailyGift_Popup, GiftPopup)
    GiftClock& Clock() const override { return Game::Data_ZTL_DailyGift::instance(); }
    void OnOpened() override;
};

// ---- seven days ----

using ZTL_DailyLogin_Config = WeekDay;
using ZTL_DailyLogin_Item = RewardCard;

struct Event_ZTL_DailyLogin_Claimed {
    Ref<ZTL_DailyLogin_Config> Config;
};

namespace Game {
class Data_ZTL_DailyLogin : public WeekBlock<Data_ZTL_DailyLogin, Event_ZTL_DailyLogin_Claimed> {
    RECORD(Data_ZTL_DailyLogin)
    // Given, and not called by the game yet
    static CValue<int>& DailyLoginIndex() { return DailyRewardIndex(); }
};
} // namespace Game
class Factory_ZTL_DailyLogin : public WeekFactory<Factory_ZTL_DailyLogin, Game::Data_ZTL_DailyLogin> {
    ASSET(Factory_ZTL_DailyLogin, WeekTable)
};
class ZTL_DailyLogin_Button : public RewardBadge {
    COMPONENT(ZTL_DailyLogin_Button, RewardBadge)
    bool IsReady() const override { return Game::Data_ZTL_DailyLogin::IsReadyToClaim(); }
};
class ZTL_DailyLogin_Popup : public WeekPopup {
    COMPONENT(ZTL_DailyLogin_Popup, WeekPopup)
    WeekTable& Table() const override { return Asset::only<Factory_ZTL_DailyLogin>(); }
};

// ---- the wheel ----

using ZTL_LuckyWheel_Config = WheelSlice;
using ZTL_LuckyWheel_Space = WheelWorld;
using ZTL_LuckyWheel_Item = LuckyWheelItem;

class Factory_ZTL_LuckyWheel : public WheelFactory<Factory_ZTL_LuckyWheel, &Game::Data_ZTL::BestSpace> {
    ASSET(Factory_ZTL_LuckyWheel, WheelTable)
};
namespace Game {
class Data_ZTL_LuckyWheel : public SpinBlock<Data_ZTL_LuckyWheel, Factory_ZTL_LuckyWheel> {
    RECORD_OF(Data_ZTL_LuckyWheel, SpinPurse)
protected:
    void Init() override;
};
} // namespace Game
// Opens it; grey until the player has hatched some eggs, or come to another space.
class ZTL_LuckyWheel_Checker : public UIButtonOpenPopup {
    COMPONENT(ZTL_LuckyWheel_Checker, UIButtonOpenPopup)
public:
    static bool IsAvailable();
    void CheckAvaiable();

private:
    void onAfterFrame() override { CheckAvaiable(); }
    void Button_OnClick() override;
    static void LeadToEggs();

    CandyName _candy{"leaf"}, _lockedCandy{"stone"};
    Ref<SceneObject> _goLocked, _goName;
    Ref<Text> _txtHatched; // of the eggs that open it; in place of its name
};
class ZTL_LuckyWheel_Button : public RewardBadge {
    COMPONENT(ZTL_LuckyWheel_Button, RewardBadge)
    bool IsReady() const override { return Game::Data_ZTL_LuckyWheel::SpinCount().value() > 0; }
    std::string State() const override { // no number while nobody can turn it
        return ZTL_LuckyWheel_Checker::IsAvailable() ? Game::Data_ZTL_LuckyWheel::CountText() : "";
    }
};
class ZTL_LuckyWheel : public LuckyWheel {
    COMPONENT(ZTL_LuckyWheel, LuckyWheel)
    SpinPurse& Purse() const override { return Game::Data_ZTL_LuckyWheel::instance(); }
};
