// On arrows that are painted on the floor: they are hidden while others lead the player elsewhere.
#pragma once
#include "engine/scene/Component.h"

class FloorArrows : public Component {
    COMPONENT(FloorArrows, Component)
    void onFrame() override;
};
