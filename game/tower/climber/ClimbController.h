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
    Event<bool> OnClimbingStateChanged, OnLadderZoneChanged;
    Event<> OnClimbStart, OnClimbEnd;
    Event<> OnForceExit;  // he has jumped off, or was carried onto the top ...
    Event<> OnTopReached; // ... where he now stands

    // A ladder is in reach, straight ahead in that direction, or no longer.
    void SetInLadderZone(bool inZone, vec3 ladderDir, LadderType type = LadderType::Normal);
    // The same, and he glides sideways to where the ladder can be held.
    void SetInLadderZoneWithPositioning(bool inZone, vec3 ladderDir, LadderType type, vec3 optimalPosition);

    // Begins a climb with a push ahead, and ends it with one back on the ground.
    void HandleMovementInput(vec2 moveInput);
    void HandleClimbing(float verticalInput); // one frame of it; up is positive, and down ends on the ground
    void TryStartClimb();
    void ForceExitClimbing();  // and for a moment no new climb begins
    void JumpOff();            // backwards, and down
    void LerpMove(vec3 place); // he is pushed above or below it, as after a jump off

    bool IsClimbing() const { return isClimbing; }
    bool IsInLadderZone() const { return isInLadderZone; }
    bool IsInCooldown() const { return GetClimbCooldownRemaining() > 0; }
    float GetClimbCooldownRemaining() const; // seconds
    bool CanStartClimbing() const { return isInLadderZone && !isClimbing && !IsInCooldown(); }
    bool CanExitClimbing() const;
    bool IsActivelyClimbing() const { return isActivelyClimbing; } // and doesn't just hang there
    vec2 MoveInput() const { return _moveInput; }
    LadderType CurrentLadderType() const { return currentLadderType; }
    vec3 LadderDirection() const { return ladderDirection; }
    bool HasJustClimbed() const { return _hasJustClimbed; } // and hasn't come down yet
    void SetHasJustClimbed(bool climbed) { _hasJustClimbed = climbed; }

    // Metres a second; the first is that of somebody fresh.
    float BaseCalculatedSpeed() const { return baseCalculatedSpeed; }
    float ClimbSpeed() const { return climbSpeed; }
    void RecalculateBaseSpeed();
    void SetWingEnergy(double energy) { wingEnergy = energy, RecalculateBaseSpeed(); }
    void SetSkinEnergy(double energy) { skinEnergy = energy, RecalculateBaseSpeed(); }
    float CurrentSpeedMultiplier() const { return currentSpeedMultiplier; }
    void SetSpeedMultiplier(float multiplier);
    // How fast arms and legs go: 1 as the clip has it, 0 while he hangs still.
    float GetClimbAnimationSpeed(float climbInput) const;

    // Given, and not called by the game yet
    void SetClimbSpeed(float speed) { climbSpeed = std::max(0.f, speed); } // until it is calculated again
    void SetIsActivelyClimbing(bool active) { isActivelyClimbing = active; }
    void SetClimbCooldown(float seconds) { climbCooldown = std::max(0.f, seconds); }
    void SetClimbThresholds(float input, float exit) {
        climbInputThreshold = clamp01(input), climbExitThreshold = exit;
    }
    void SetAnimationSpeedParameters(float min, float max);
    void SetUseSpeedBasedAnimation(bool use) { useSpeedBasedAnimation = use; }

private:
    void onCreate() override;
    void SetClimbingState(bool climbing);
    void GlideTo(vec3 place);

    float baseClimbSpeed = 3, maxClimbSpeed = 200; // metres a second
    double wingEnergy = 1, skinEnergy = 1;         // nine of them make a metre a second
    float climbCooldown = 1;                       // seconds
    float climbJumpForce = 8;                      // metres a second, upwards
    float climbPushDistance = 2;                   // metres away from the ladder ...
    float pushDuration = 1;                        // ... in as many seconds
    float climbInputThreshold = 0.1f, climbExitThreshold = -0.1f;
    float animSpeedOffset = 0.2f, minAnimationSpeed = 0.5f, maxAnimationSpeed = 2;
    bool useSpeedBasedAnimation = true;

    Ref<CapsuleMover> controller;
    Ref<CharacterMotor> motor;
    vec3 ladderDirection{0}; // over the ground, of length 1
    LadderType currentLadderType = LadderType::Normal;
    bool isInLadderZone = false, isClimbing = false, isActivelyClimbing = false, _hasJustClimbed = false;
    vec2 _moveInput{0};
    float baseCalculatedSpeed = 0, climbSpeed = 0, animSpeed = 1;
    float currentSpeedMultiplier = 1; // of who is tired
    double lastJumpOffTime = -INFINITY;
};

} // namespace RiridAzaDuvu::Character::Movement
