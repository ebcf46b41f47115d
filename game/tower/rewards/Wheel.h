// The lucky wheel of the towers. Its button waits until the player knows eggs.
#pragma once
#include "game/core/data/CDataBlock.h"
#include "game/market/rewards/LuckyWheel.h"
#include "game/market/rewards/RewardBadge.h"
#include "game/market/rewards/SpinPurse.h"
#include "game/market/rewards/WheelTable.h"

// Keeps the slices as an asset, apart from the player's spins, which are in the record below.
class Factory_MRV_LuckyWheel : public WheelTable {
    ASSET(Factory_MRV_LuckyWheel, WheelTable)
};

namespace Game {
// Joins the saved block with the purse: instance() comes from the first, the count of spins from
// the second.
class DataLuckyWheel : public CDataBlock<DataLuckyWheel>, public SpinPurse {
    RECORD_OF(DataLuckyWheel, SpinPurse)
    const std::vector<Ref<WheelSlice>>& Slices() const override;

protected:
    void Init() override;
};
} // namespace Game

// Reads count and text from the same record, so the badge and its label agree; 0 spins leave it
// dark.
class MRV_LuckyWheel_Button : public RewardBadge {
    COMPONENT(MRV_LuckyWheel_Button, RewardBadge)
    bool IsReady() const override { return Game::DataLuckyWheel::instance().SpinCount().value() > 0; }
    std::string State() const override { return Game::DataLuckyWheel::instance().CountText(); }
};

// Decides about the button from outside it, through a reference to its root.
class MRV_LuckyWheel_Checker : public Component {
    COMPONENT(MRV_LuckyWheel_Checker, Component)
    void onFirstFrame() override;
    // Static, so the question can be asked without a checker in the scene.
    static bool IsAvailable();
    void CheckAvaiable();

    Ref<SceneObject> _root; // the button
};

class MRV_LuckyWheel : public LuckyWheel {
    COMPONENT(MRV_LuckyWheel, LuckyWheel)
    SpinPurse& Purse() const override { return Game::DataLuckyWheel::instance(); }
    // The wheel needs two sources: the purse for the player's spins and this asset for what can be
    // won.
    WheelTable& Table() const override { return Asset::only<Factory_MRV_LuckyWheel>(); }
};
