// Tires a climber who goes on and on, and makes him slower, until he has hung still for a while.
#pragma once
#include "engine/scene/Component.h"

namespace RiridAzaDuvu::Character::Movement {

class ClimbController;

ENUM(FatigueLevel, None, Light, Heavy)

class ClimbFatigueSystem : public Component {
    COMPONENT(ClimbFatigueSystem, Component)
public:
    Event<FatigueLevel> OnFatigueLevelChanged;

    FatigueLevel CurrentFatigueLevel() const { return level; }
    float CurrentSpeedMultiplier() const;                                                 // 1 while he is fresh
    bool IsRecovering() const { return level != FatigueLevel::None && stillSeconds > 0; } // hangs still
    float RestProgress() const; // the same over all rests that he needs, until nothing tires him at once
    bool NeedsMoreRest() const; // he has climbed on so far, tired, that a single rest isn't enough
    bool IsFatigueImmune() const;
    void SetFatigueImmunity(float seconds); // fresh at once, and as long as that

    // Given, and not called by the game yet
    float RecoveryProgress() const { return IsRecovering() ? stillSeconds / recoveryTime : 0; }
    void SetFatigueTime(float time, float heavyMultiplier);
    void SetSpeedParameters(float light, float heavyMin, float lightTime, float heavyTime);
    void SetRecoveryTime(float time) { recoveryTime = std::max(0.1f, time); }

private:
    void onCreate() override;
    void onFrame() override;
    void Begin(float height); // fresh, from that height on
    bool IsFarAbove(float height) const;
    void Tire(FatigueLevel now);
    void SetLevel(FatigueLevel now);
    void SlowDown();
    void Recover();

    float fatigueTime = 5;            // seconds of climbing at full speed: what counts is the way, not the time
    float heavyFatigueMultiplier = 2; // as far again, and he is tired out
    float lightFatigueSpeedMultiplier = 0.5f, heavyFatigueMinSpeedMultiplier = 0.25f;
    float lightFatigueTransitionTime = 3, heavyFatigueTransitionTime = 5; // seconds until he is that slow
    float recoveryTime = 3;                                               // seconds

    Ref<ClimbController> climbController;
    FatigueLevel level = FatigueLevel::None;
    float freshHeight = 0, tiredHeight = 0; // metres: where he was last fresh, and grew tired
    float tiredSeconds = 0, stillSeconds = 0;
    float restSeconds = 0;      // since he last climbed, though he has grown tired again meanwhile
    double immunityEndTime = 0; // of the game's clock
};

} // namespace RiridAzaDuvu::Character::Movement
