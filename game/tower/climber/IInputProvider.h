// What a climber wants to do, whoever decides it. One sits on the climber's object.
#pragma once
#include "engine/base/Maths.h"

namespace RiridAzaDuvu::Character::Movement {

class IInputProvider {
public:
    virtual ~IInputProvider() = default;
    virtual vec2 GetMovementInput() const = 0; // x right, y ahead, each from -1 to 1
    virtual bool JumpPressed() = 0;            // since it was last asked
    virtual float GetClimbInput() const = 0;   // up the ladder, from -1 to 1
};

} // namespace RiridAzaDuvu::Character::Movement
