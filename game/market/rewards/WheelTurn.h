// The angles of one turn of a wheel, in degrees. Slice i lies i slices counter-clockwise from the pointer while the
// wheel stands at 0, and a wheel turns clockwise: its angle falls.
#pragma once
#include <cmath>

class WheelTurn {
public:
    WheelTurn() = default;
    // To the middle of that slice, after so many full rounds.
    WheelTurn(float from, int slice, int slices, int rounds);
    float At(float progress) const { return _from + (_to - _from) * progress; }

    // How many pegs have gone by at this angle: a tick is due whenever the number has changed. One that is nearer than
    // this counts already.
    static int PegsPassed(float angle, float tolerance = 0);

    static float NegativeAngle(float angle) { return angle < 0 ? angle : angle - 360; } // at rest at 0, too

private:
    float _from = 0, _to = 0;
};
