// How long the player may still let himself climb.
#pragma once
#include "engine/base/CValue.h"
#include "game/core/data/CDataBlock.h"

namespace Game {

class DataMorvane : public CDataBlock<DataMorvane> {
    RECORD(DataMorvane)
    static CValue<int>& FreeAutoClimbCount() { return *instance()._freeAutoClimbCount; }
    // A video was watched: some minutes without one, at most until the game ends.
    static void RewardAutoClimb();
    static bool IsAutoAvailableNow(); // for nothing

protected:
    void Init() override;

private:
    Saved<CValue<int>> _freeAutoClimbCount;
    std::optional<double> lastTimeAutoAvailable; // of the game's clock
};

} // namespace Game
