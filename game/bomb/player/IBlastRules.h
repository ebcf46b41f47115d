// Whoever minds where others than the player open the ground.
#pragma once
#include "engine/base/Maths.h"

namespace BombMode::Character::Movement {

class IBlastRules {
public:
    virtual ~IBlastRules() = default;
    virtual bool MayOpen(vec3 place, float radius) const = 0;
    virtual void HasOpened(vec3 place, float radius) = 0;
};

} // namespace BombMode::Character::Movement
