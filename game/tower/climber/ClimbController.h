// Moves a climber up and down the ladder that he is at. Wings, skin and world decide how fast.
#pragma once
#include "engine/scene/Component.h"

class CapsuleMover;

namespace RiridAzaDuvu::Character::Movement {

class CharacterMotor;

ENUM(LadderType, Normal, Reverse) // climbed by itself, a reverse one leads down

class ClimbController : public Component {
    COMPONENT(ClimbController, Component)
public:
    Event<> OnClimbStart, OnClimbEnd;
    Event<> OnTopReached;

    // A ladder is in reach, straight ahead in that direction.
    void EnterLadderZone(vec3 ladderDirection, LadderType type = LadderType::Normal);
    void LeaveLadderZone();
    void GlideTo(vec3 place); // sideways, to where the ladder can be held

    // Begins a climb with a push ahead, and ends it with one back on the ground.
    void HandleMovementInput(vec2 input);
    void HandleClimbing(float input); // one frame of it; up is positive
    void ForceExitClimbing();         // and for a moment no new climb begins
    void JumpOff();                   // backwards, and down

    bool IsClimbing() const { return isClimbing; }
    bool IsInLadderZone() const { return isInLadderZone; }
    bool IsInCooldown() const;
    bool IsActivelyClimbing() const { return climbInput != 0; } // and doesn't just hang there
    float BaseCalculatedSpeed() const;                          // metres a second, of somebody fresh
    float ClimbSpeed() const { return BaseCalculatedSpeed() * currentSpeedMultiplier; }
    void SetWingEnergy(double energy) { wingEnergy = energy; }
    void SetSkinEnergy(double energy) { skinEnergy = energy; }
    void SetSpeedMultiplier(float multiplier) { currentSpeedMultiplier = std::max(0.f, multiplier); }
    LadderType CurrentLadderType() const { return currentLadderType; }
    vec3 LadderDirection() const { return ladderDirection; }
    // How fast arms and legs go: 1 as the clip has it, 0 while the climber hangs still.
    float GetClimbAnimationSpeed() const;
    // Whether there was a climb since this was last asked.
    bool TakeHasJustClimbed() { return std::exchange(hasJustClimbed, false); }

private:
    void onCreate() override;
    void SetClimbingState(bool climbing);
    float RawSpeed() const; // without its limit

    float baseClimbSpeed = 3, maxClimbSpeed = 200; // metres a second
    double wingEnergy = 1, skinEnergy = 1;         // nine of them make a metre a second
    float climbCooldown = 1;                       // seconds
    float climbJumpForce = 8;                      // metres a second, upwards
    float climbPushDistance = 2;                   // metres away from the ladder ...
    float pushDuration = 1;                        // ... in as many seconds
    float climbInputThreshold = 0.1f, climbExitThreshold = -0.1f;
    float animSpeedOffset = 0.2f, minAnimationSpeed = 0.5f, maxAnimationSpeed = 2;

    Ref<CapsuleMover> controller;
    Ref<CharacterMotor> motor;
    vec3 ladderDirection{0}; // over the ground, of length 1
    LadderType currentLadderType = LadderType::Normal;
    bool isInLadderZone = false, isClimbing = false, hasJustClimbed = false;
    float climbInput = 0;             // of the last frame on the ladder
    float currentSpeedMultiplier = 1; // of who is tired
    double lastJumpOffTime = -1;
};

} // namespace RiridAzaDuvu::Character::Movement
