// The lucky wheel of the towers. Its button waits until the player knows eggs.
#pragma once
#include "game/market/rewards/LuckyWheel.h"
#include "game/market/rewards/RewardBadge.h"
#include "game/market/rewards/SpinPurse.h"
#include "game/market/rewards/WheelTable.h"
#include "game/tower/worlds/DataWorld.h"

// A declaration is enough here, as the event below holds only a reference to the pet.
class MRV_Pet_Config;

using MRV_LuckyWheel_Config = WheelSlice;
using LuckyWheel_World_Config = WheelWorld;
using MRV_LuckyWheel_Item = LuckyWheelItem;

struct Event_LuckyWheel_Pet {
    Ref<MRV_Pet_Config> Pet;
};

// Passes on the function that finds the best world, not its value at one moment, so a later unlock
// can count.
class Factory_MRV_LuckyWheel : public WheelFactory<Factory_MRV_LuckyWheel, &Game::DataWorld::BestWorld> {
    ASSET(Factory_MRV_LuckyWheel, WheelTable)
};

namespace Game {
// Spins are counted here, once for the whole game; button and wheel both read this record.
class DataLuckyWheel : public SpinBlock<DataLuckyWheel, Factory_MRV_LuckyWheel> {
    RECORD_OF(DataLuckyWheel, SpinPurse)
};
} // namespace Game

// Lit while at least one spin is left: a count of 0 leaves it dark, 1 lights it.
class MRV_LuckyWheel_Button : public RewardBadge {
    COMPONENT(MRV_LuckyWheel_Button, RewardBadge)
    bool IsReady() const override { return Game::DataLuckyWheel::SpinCount().value() > 0; }
    std::string State() const override { return Game::DataLuckyWheel::CountText(); }
};

// Supplies only the condition; what follows from the answer is up to the base.
class MRV_LuckyWheel_Checker : public WheelChecker {
    COMPONENT(MRV_LuckyWheel_Checker, WheelChecker)
    bool IsAvailable() const override;
};

// Spins come out of the same purse that the button counts, so both show the same number.
class MRV_LuckyWheel : public LuckyWheel {
    COMPONENT(MRV_LuckyWheel, LuckyWheel)
    SpinPurse& Purse() const override { return Game::DataLuckyWheel::instance(); }
};
