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
    static bool IsAutoAvailableNow();                                              // for nothing
    static CValue<bool>& IsAutoAvailable() { return instance()._isAutoAvailable; } // as it was when somebody last asked
    static CValue<float>& LastTimeAutoAvailable() { return instance()._lastTimeAutoAvailable; } // of the game's clock

    // Given, and not called by the game yet
    static float AutoClimbLeftInSeconds();

protected:
    void Init() override;

private:
    Saved<CValue<int>> _freeAutoClimbCount;
    CValue<bool> _isAutoAvailable{false};
    CValue<float> _lastTimeAutoAvailable{0};
};

} // namespace Game
