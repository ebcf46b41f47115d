// Gifts for the time that was played in the worlds for digging and bombing. A better world brings better ones, and the
// time begins anew.
#pragma once
#include "game/dig/worlds/DigWorldBlock.h"
#include "game/market/rewards/GiftPopup.h"
#include "game/market/rewards/RewardBadge.h"

namespace Game::DigMode {

using DigMode_DailyGift_Config = Gift;
using DigMode_DailyGift_Tier = GiftTier;
using DigMode_DailyGift_Data = GiftData;
using DigMode_DailyGift_Item = RewardCard;

// Sets up the gifts for played time from shared templates. The record and the factory name each
// other as template arguments, and the factory is also given the function that tells the best
// world. Manager and popup reach the one record through Clock(), while the button asks it for its
// state and text, so all three show the same progress.
struct DigMode_Event_DailyGift_Claimed {
    Ref<DigMode_DailyGift_Config> Config;
};
struct DigMode_Event_DailyGift_Reset {};
struct DigMode_Event_DailyGift_SkipAll {};

// Declared ahead because the record below takes the factory as an argument, while the factory in
// turn needs the record.
class DigMode_Factory_DailyGift;
class DigMode_DataDailyGift
    : public GiftBlock<DigMode_DataDailyGift, DigMode_Factory_DailyGift, DigMode_Event_DailyGift_Claimed,
                       DigMode_Event_DailyGift_Reset, DigMode_Event_DailyGift_SkipAll> {
    RECORD_OF(DigMode_DataDailyGift, GiftClock)
};
using DigMode_DailyGift_Static = DigMode_DataDailyGift;

// BestWorld is passed as an address, so the template can ask for the current value at run time.
class DigMode_Factory_DailyGift
    : public GiftFactory<DigMode_Factory_DailyGift, DigMode_DataDailyGift, &DiggerMode::DataDigMode_World::BestWorld> {
    ASSET(DigMode_Factory_DailyGift, GiftTable)
};

class DigMode_DailyGift_Manager : public GiftCounter {
    COMPONENT(DigMode_DailyGift_Manager, GiftCounter)
public:
    // Can be empty when no manager runs; the subscriber to the best world event tests for that.
    static Ref<DigMode_DailyGift_Manager> Instance() { return World::running<DigMode_DailyGift_Manager>(); }

private:
    GiftClock& Clock() const override { return DigMode_DataDailyGift::instance(); }
};
class DigMode_DailyGift_Button : public RewardBadge {
    COMPONENT(DigMode_DailyGift_Button, RewardBadge)
    bool IsReady() const override { return DigMode_DataDailyGift::IsContainClaim(); }
    std::string State() const override { return DigMode_DataDailyGift::NextText(); }
};
class DigMode_DailyGift_Popup : public GiftPopup {
    COMPONENT(DigMode_DailyGift_Popup, GiftPopup)
    GiftClock& Clock() const override { return DigMode_DataDailyGift::instance(); }
    void ShowPet(PetKind& pet) override; // tells its name, too
    bool Flies() const override { return true; }
    void OnOpened() override;
    void OnClosed() override;
};

} // namespace Game::DigMode
