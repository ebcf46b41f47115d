// Whoever walks against a ledge of earth hops onto it, even if it is twice as high as he: none bars the way to
// his crater, nor its rim the way out.
#pragma once
#include "engine/scene/Component.h"

namespace DiggerMode::Character::Movement {
class DiggerCharacterMotor;
}

namespace BombMode::Character::Movement {

class LedgeHop : public Component {
    COMPONENT(LedgeHop, Component)
    void onCreate() override;
    void onFrame() override;
    float LedgeAhead() const; // metres above his soles; 0 where there is none, or no room on it

    Ref<DiggerMode::Character::Movement::DiggerCharacterMotor> motor;
};

} // namespace BombMode::Character::Movement
