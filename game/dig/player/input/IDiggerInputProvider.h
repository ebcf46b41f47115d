// What the player wants a digger to do, whether fingers or keys say it. One sits on the player's object.
#pragma once
#include "engine/base/Maths.h"

namespace DiggerMode::Character::Movement {

class IDiggerInputProvider {
public:
    virtual ~IDiggerInputProvider() = default;
    virtual vec2 GetMovementInput() const = 0; // x right, y ahead, each from -1 to 1
    virtual bool FlyPressed() = 0;             // since it was last asked
    virtual bool FlyHeld() const = 0;
    virtual bool DigPressed() = 0;                // since it was last asked
    virtual vec2 GetDigInputPosition() const = 0; // pixels of the screen
};

} // namespace DiggerMode::Character::Movement
