#include "game/market/rewards/WheelTurn.h"

// They stand between six slices; the pointer lets go of them a little later.
static constexpr float pegStep = 60, pegOffset = 23;

WheelTurn::WheelTurn(float from, int slice, int slices, int rounds) : _from(NegativeAngle(std::fmod(from, 360.0f))) {
    const float to = -360.0f * float(rounds) - 360.0f / float(slices) * float(slice);
    _to = _from + NegativeAngle(to - _from); // never back
}
int WheelTurn::PegsPassed(float angle, float tolerance) {
    return -int(std::floor((angle - tolerance - pegOffset) / pegStep));
}
