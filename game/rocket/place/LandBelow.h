// The land that a flight has left: high up one sees that it is round, and from further up how small it is.
#pragma once
#include "engine/scene/Component.h"

class LandBelow : public Component {
    COMPONENT(LandBelow, Component)
    void onAfterFrame() override;
};
