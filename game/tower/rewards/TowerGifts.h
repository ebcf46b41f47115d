// Gifts for the time that was played in the towers. A better tower brings better ones, and the time begins anew.
#pragma once
#include "game/market/rewards/GiftPopup.h"
#include "game/market/rewards/RewardBadge.h"
#include "game/tower/worlds/DataWorld.h"

using DailyGift_Config = Gift;
using DailyGift_Tier = GiftTier;
using DailyGift_Data = GiftData;
using DailyGift_Item = RewardCard;

// Carries the gift that was claimed, for listeners that need to know which one.
struct Event_MRV_DailyGift_Claimed {
    Ref<DailyGift_Config> Config;
};
// Empty, like the next: listeners learn only that it happened.
struct Event_MRV_DailyGift_Reset {};
struct Event_MRV_DailyGift_SkipAll {};

// The record and the factory name each other in their template arguments, so one of them has to be
// declared ahead.
class Factory_MRV_DailyGift;
namespace Game {
// Binds the record to its table and to its three events at compile time; the factory is still an
// incomplete type at this point.
class DataDailyGift : public GiftBlock<DataDailyGift, Factory_MRV_DailyGift, Event_MRV_DailyGift_Claimed,
                                       Event_MRV_DailyGift_Reset, Event_MRV_DailyGift_SkipAll> {
    RECORD_OF(DataDailyGift, GiftClock)
};
} // namespace Game
using DailyGift_Static = Game::DataDailyGift;

// Gets the address of BestWorld and not a number, so that the best world can be read when it is
// needed.
class Factory_MRV_DailyGift
    : public GiftFactory<Factory_MRV_DailyGift, Game::DataDailyGift, &Game::DataWorld::BestWorld> {
    ASSET(Factory_MRV_DailyGift, GiftTable)
};

class DailyGift_Manager : public GiftCounter {
    COMPONENT(DailyGift_Manager, GiftCounter)
public:
    // Can be empty: whoever calls it tests the result and otherwise turns to the record.
    static Ref<DailyGift_Manager> Instance() { return World::running<DailyGift_Manager>(); }

private:
    // Counter, button and popup all use the one record, so they share the same time and claims.
    GiftClock& Clock() const override { return Game::DataDailyGift::instance(); }
};
class DailyGift_Button : public RewardBadge {
    COMPONENT(DailyGift_Button, RewardBadge)
    bool IsReady() const override { return Game::DataDailyGift::IsContainClaim(); }
    std::string State() const override { return Game::DataDailyGift::NextText(); }
};
class DailyGift_Popup : public GiftPopup {
    COMPONENT(DailyGift_Popup, GiftPopup)
    GiftClock& Clock() const override { return Game::DataDailyGift::instance(); }
};
