// Whenever the player comes up from below, the ground round here is whole again.
#pragma once
#include "engine/scene/Component.h"

namespace BombMode::Character::Management {

class WholeGround : public Component {
    COMPONENT(WholeGround, Component)
    void onFirstFrame() override;

    float radius = 5.5f; // metres
};

} // namespace BombMode::Character::Management
