// What a character asks of its controls, which stand above it.
#pragma once
#include "engine/base/Maths.h"

class ICharacterControllable {
public:
    virtual ~ICharacterControllable() = default;
    virtual void SetOverrideMovement(bool isOverride) = 0; // it steers itself; the stick is let go
    virtual void OverrideMovement(vec3 input) = 0;         // where to then: along the world's x and z, 1 at most
    virtual void SetLockControl(bool isLocked) = 0;        // it hears nothing
    virtual void ForceCrouch() = 0;
    virtual void ForceUncrouch() = 0;
    virtual void SetJumpable(bool isJumpable) = 0;
};
