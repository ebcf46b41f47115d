// The rockets that the player picks up one soon after the other: one number beside him grows with them, and a long row
// is celebrated.
#pragma once
#include "engine/tween/Tween.h"

class ZTL_Character;
class ZTL_Text_World;

class PickUpRow {
public:
    void Add(ZTL_Character& player, double rockets);
    void Reset() { _rockets = _times = 0; }
    bool IsLong() const { return _times >= many; }

private:
    static constexpr unsigned many = 10;

    void ShowNumber(const ZTL_Character& player);
    void Celebrate(ZTL_Character& player) const;

    double _rockets = 0; // in the number
    unsigned _times = 0;
    double _countedFrom = 0, _heardAt = -1e30; // of the game's clock
    Ref<ZTL_Text_World> _number;
    Tween _end;
};
