// The names that characters' animations know, ready for use in each frame.
#pragma once
#include "engine/animation/AnimationMachine.h"

namespace HashDictionary {
// Builds each name once and shares it: `inline` lets a header define these constants, so whoever
// includes it uses the same object instead of making a name from text at every call.
inline const AnimationName IsJumping = "IsJumping", IsFalling = "IsFalling", IsClimbing = "IsClimbing",
                           IsGrounded = "IsGrounded", IsDead = "IsDead", IsFlyJetpack = "IsFlyJetpack",
                           IsFlying = "IsFlying";
inline const AnimationName VelocityZ = "VelocityZ", ClimbY = "ClimbY", CrouchingBlend = "CrouchingBlend",
                           MoveMotionSpeed = "MoveMotionSpeed", MoveMotionFactor = "MoveMotionFactor",
                           LeaningBlend = "LeaningBlend", JumpingBlend = "JumpingBlend", Blend = "Blend";
inline const AnimationName TriggerClimbUp = "TriggerClimbUp", TriggerJumping = "TriggerJumping";
// Grounded and IsGrounded above are two different names, and neither can stand in for the other.
inline const AnimationName Grounded = "Grounded", TriggerWin = "TriggerWin"; // states
} // namespace HashDictionary
