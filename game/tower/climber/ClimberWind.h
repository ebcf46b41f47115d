// The wind round a climber's ears. It holds its breath just before he lands.
#pragma once
#include "game/hub/walking/RushingAir.h"

namespace RiridAzaDuvu::Character {

class ClimberWind : public RushingAir {
    COMPONENT(ClimberWind, RushingAir)
    bool IsStill() const override;
};

} // namespace RiridAzaDuvu::Character
