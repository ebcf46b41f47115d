// The spins that a player holds, as a part of the minigame's save block. One comes for free each day of the calendar
// (UTC), whether or not the last one was used.
#pragma once
#include "engine/base/CValue.h"
#include "engine/describe/Describe.h"
#include "engine/describe/Saved.h"
#include "game/market/rewards/RewardDay.h"

class SpinPurse {
    RECORD(SpinPurse)
    CValue<int>& SpinCount() { return *_spinCount; }
    void Add(int spins) { SpinCount().setValue(SpinCount().value() + spins); }
    bool UseSpin();                // false when there is none
    std::string CountText() const; // for a badge

    bool IsReadyToGiveSpin() { return isNewDay(_lastGiveTime); }
    void GiveDailySpin(); // nothing before the next day

protected:
    void BeginWith(int spins); // what the file lacks or can't mean

private:
    Saved<CValue<int>> _spinCount;
    DateTime _lastGiveTime;
};
