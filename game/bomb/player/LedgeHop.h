// Whoever walks against a ledge on the lawn, no higher than his chest, hops onto it: no step bars the way to his
// crater.
#pragma once
#include "engine/scene/Component.h"

namespace DiggerMode::Character::Movement {
class DiggerCharacterMotor;
}

namespace BombMode::Character::Movement {

class BombController;

class LedgeHop : public Component {
    COMPONENT(LedgeHop, Component)
    void onCreate() override;
    void onFrame() override;
    float LedgeAhead() const; // metres above his soles; 0 where there is none, or no room on it

    Ref<BombController> thrower;
    Ref<DiggerMode::Character::Movement::DiggerCharacterMotor> motor;
    vec3 before{0};    // where he was in the last frame
    float pushing = 0; // seconds that he has got no further
};

} // namespace BombMode::Character::Movement
