// The lucky wheel of the worlds for digging and bombing. The scene gives the free spin of each day.
#pragma once
#include "game/core/data/CDataBlock.h"
#include "game/market/rewards/LuckyWheel.h"
#include "game/market/rewards/RewardBadge.h"
#include "game/market/rewards/SpinPurse.h"
#include "game/market/rewards/WheelTable.h"

namespace Game::DigMode {

using DigMode_LuckyWheel_Config = WheelSlice;
using LuckyWheel_World_Config = WheelWorld;
using DigMode_LuckyWheel_Item = LuckyWheelItem;

class Factory_DigMode_LuckyWheel : public WheelTable {
    ASSET(Factory_DigMode_LuckyWheel, WheelTable)
    int BestWorld() const override;
};

class DigMode_DataLuckyWheel : public CDataBlock<DigMode_DataLuckyWheel>, public SpinPurse {
    RECORD_OF(DigMode_DataLuckyWheel, SpinPurse)
    WheelTable& Table() const override { return Asset::only<Factory_DigMode_LuckyWheel>(); }

protected:
    void Init() override;
};

class DigMode_LuckyWheel_Button : public RewardBadge {
    COMPONENT(DigMode_LuckyWheel_Button, RewardBadge)
    bool IsReady() const override { return DigMode_DataLuckyWheel::instance().SpinCount().value() > 0; }
    std::string State() const override { return DigMode_DataLuckyWheel::instance().CountText(); }
};
class DigMode_LuckyWheel_Checker : public WheelChecker {
    COMPONENT(DigMode_LuckyWheel_Checker, WheelChecker)
    bool IsAvailable() const override;
};
class DigMode_LuckyWheel : public LuckyWheel {
    COMPONENT(DigMode_LuckyWheel, LuckyWheel)
    SpinPurse& Purse() const override { return DigMode_DataLuckyWheel::instance(); }
    void OnOpened() override;
    void OnClosed() override;
};

} // namespace Game::DigMode
