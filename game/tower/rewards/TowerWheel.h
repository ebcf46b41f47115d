// The lucky wheel of the towers. Its button waits until the player knows eggs.
#pragma once
#include "game/core/data/CDataBlock.h"
#include "game/market/rewards/LuckyWheel.h"
#include "game/market/rewards/RewardBadge.h"
#include "game/market/rewards/SpinPurse.h"
#include "game/market/rewards/WheelTable.h"

class MRV_Pet_Config;

using MRV_LuckyWheel_Config = WheelSlice;
using LuckyWheel_World_Config = WheelWorld;
using MRV_LuckyWheel_Item = LuckyWheelItem;

struct Event_LuckyWheel_Pet {
    Ref<MRV_Pet_Config> Pet;
};

class Factory_MRV_LuckyWheel : public WheelTable {
    ASSET(Factory_MRV_LuckyWheel, WheelTable)
    int BestWorld() const override;
};

namespace Game {
class DataLuckyWheel : public CDataBlock<DataLuckyWheel>, public SpinPurse {
    RECORD_OF(DataLuckyWheel, SpinPurse)
    WheelTable& Table() const override { return Asset::only<Factory_MRV_LuckyWheel>(); }

protected:
    void Init() override;
};
} // namespace Game

class MRV_LuckyWheel_Button : public RewardBadge {
    COMPONENT(MRV_LuckyWheel_Button, RewardBadge)
    bool IsReady() const override { return Game::DataLuckyWheel::instance().SpinCount().value() > 0; }
    std::string State() const override { return Game::DataLuckyWheel::instance().CountText(); }
};

class MRV_LuckyWheel_Checker : public WheelChecker {
    COMPONENT(MRV_LuckyWheel_Checker, WheelChecker)
    bool IsAvailable() const override;
};

class MRV_LuckyWheel : public LuckyWheel {
    COMPONENT(MRV_LuckyWheel, LuckyWheel)
    SpinPurse& Purse() const override { return Game::DataLuckyWheel::instance(); }
};
