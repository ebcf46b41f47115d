// The lucky wheel of the worlds for digging and bombing. The scene gives the free spin of each day.
#pragma once
#include "game/dig/worlds/DigWorldBlock.h"
#include "game/market/rewards/LuckyWheel.h"
#include "game/market/rewards/RewardBadge.h"
#include "game/market/rewards/SpinPurse.h"
#include "game/market/rewards/WheelTable.h"

namespace Game::DigMode {

using DigMode_LuckyWheel_Config = WheelSlice;
using LuckyWheel_World_Config = WheelWorld;
using DigMode_LuckyWheel_Item = LuckyWheelItem;

// Sets up the lucky wheel from shared templates. The factory is given the function that tells the
// best world, and the record of spins is given the factory. The button and the wheel both use that
// record, one for its count and text, the other as its purse.
class Factory_DigMode_LuckyWheel
    : public WheelFactory<Factory_DigMode_LuckyWheel, &DiggerMode::DataDigMode_World::BestWorld> {
    ASSET(Factory_DigMode_LuckyWheel, WheelTable)
};

class DigMode_DataLuckyWheel : public SpinBlock<DigMode_DataLuckyWheel, Factory_DigMode_LuckyWheel> {
    RECORD_OF(DigMode_DataLuckyWheel, SpinPurse)
};

// Ready while at least one spin is left: a count of 0 is not, 1 is.
class DigMode_LuckyWheel_Button : public RewardBadge {
    COMPONENT(DigMode_LuckyWheel_Button, RewardBadge)
    bool IsReady() const override { return DigMode_DataLuckyWheel::SpinCount().value() > 0; }
    std::string State() const override { return DigMode_DataLuckyWheel::CountText(); }
};
class DigMode_LuckyWheel_Checker : public WheelChecker {
    COMPONENT(DigMode_LuckyWheel_Checker, WheelChecker)
    bool IsAvailable() const override;
};
class DigMode_LuckyWheel : public LuckyWheel {
    // The wheel and the button share this one instance, so a spin taken from the purse also shows
    // in the button's count.
    COMPONENT(DigMode_LuckyWheel, LuckyWheel)
    SpinPurse& Purse() const override { return DigMode_DataLuckyWheel::instance(); }
    void OnOpened() override;
    void OnClosed() override;
};

} // namespace Game::DigMode
