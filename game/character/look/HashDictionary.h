// The names that characters' animations know, ready for use in each frame.
#pragma once
#include "engine/animation/AnimationMachine.h"

namespace HashDictionary {
inline const AnimationName IsJumping = "IsJumping", IsFalling = "IsFalling", IsClimbing = "IsClimbing",
                           IsGrounded = "IsGrounded", IsDead = "IsDead";
inline const AnimationName VelocityZ = "VelocityZ", ClimbY = "ClimbY", CrouchingBlend = "CrouchingBlend",
                           MoveMotionSpeed = "MoveMotionSpeed";
inline const AnimationName TriggerClimbUp = "TriggerClimbUp";
inline const AnimationName Grounded = "Grounded", TriggerWin = "TriggerWin"; // states
} // namespace HashDictionary
