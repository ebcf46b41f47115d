// The mind of somebody who climbs beside the player: he rests in his part of the meadow, goes to the ladder, climbs as
// high as he likes, jumps off and goes home. Who gets to the roof cheers, and leaves it by its rim.
#pragma once
#include <array>

#include "engine/scene/Component.h"
#include "game/tower/bots/NPCConfig.h"

namespace RiridAzaDuvu::Character {
namespace Movement {
class CharacterMotor;
class ClimbController;
} // namespace Movement

namespace NPC {

ENUM(NPCStateType, Idle, Wander, Climb, Talk, Celebrate, Descend)

// One of the things that he may be about.
class INPCState {
public:
    virtual ~INPCState() = default;
    virtual void Enter() {}
    virtual void Update() = 0; // one frame of it
    virtual void Exit() {}
};

class NPCStateMachine : public Component {
    COMPONENT(NPCStateMachine, Component)
public:
    void SetNPCConfig(Ref<NPCConfig> config);
    void SetNPCConfig(std::unique_ptr<NPCConfig> config); // for him alone
    void SetTowerEntrance(Ref<SceneObject> foot) { towerEntrancePoint = foot; }
    const NPCConfig& Config() const { return *npcConfig; }
    float MoveSpeed() const { return npcConfig->MoveSpeed(); }
    float WanderRadius() const { return npcConfig->WanderRadius(); }
    float RotationSpeed() const { return npcConfig->RotationSpeed(); }
    float MovementBoundary() const { return npcConfig->MovementBoundary(); }
    float IdleTime() const { return npcConfig->GetRandomIdleTime(); } // another one each time
    float ClimbTriggerDistance() const { return npcConfig->ClimbTriggerDistance(); }
    float ClimbProbability() const { return npcConfig->ClimbProbability(); }
    float MaxClimbHeight() const { return npcConfig->MaxClimbHeight(); }
    bool AlwaysClimb() const { return npcConfig->AlwaysClimb(); }
    float InteractionDistance() const { return npcConfig->InteractionDistance(); }
    float TalkCooldown() const { return npcConfig->TalkCooldown(); }

    // On the half of the rungs that the player leaves free. Home where there is no tower.
    vec3 TowerEntrance() const;
    vec3 PlaceBesideWay() const; // that leads to the ladder
    Ref<Movement::CharacterMotor> Motor() const { return motor; }
    Ref<Movement::ClimbController> ClimbController() const { return climbController; }

    void StartOnLadder(float height); // in place of the ground
    void ChangeState(NPCStateType type);
    NPCStateType CurrentStateType() const { return currentStateType; }
    bool IsCalm() const { return currentStateType == NPCStateType::Idle || currentStateType == NPCStateType::Wander; }

    // He stands at the ladder, and feels like it.
    bool CanStartClimbing() const;
    bool CanInteract() const;
    void StartTalking();

    // Backwards off the ladder, and home; until he stands again, he falls.
    void JumpOffLadder();
    bool IsJumpingOff() const { return isJumpingOff; }
    void ResetJumpingOffFlag() { isJumpingOff = false; }

    void MoveToPosition(vec3 place); // unless that is too far away for him
    vec3 WanderTarget{0};            // the last place that he went to
    bool IsPositionInBounds(vec3 place) const;
    void StopMovement() { target.reset(); }
    bool IsMovingToTarget() const { return target.has_value(); }
    vec3 GetRandomPositionInBounds() const;                // with a free way there
    vec3 MovementOrigin() const { return movementOrigin; } // where he is at home
    bool IsAtHome() const;
    void ReturnToGround();

    float StateTimer = 0;   // seconds that he has been about this
    bool showDebug = false; // what he says is logged
    bool isAhead = false;   // of the player, on the ladder

    // Given, and not called by the game yet
    void LerpMove(vec3 pushPosition);
    void ForceState(NPCStateType type) { ChangeState(type); }
    float ClimbSpeed() const { return npcConfig->ClimbSpeed(); }
    vec3 TargetPosition() const { return target.value_or(object().position()); }

private:
    void onCreate() override;
    void onFirstFrame() override;
    void onFrame() override;
    vec3 Way(); // metres a second

    Ref<NPCConfig> npcConfig;
    std::unique_ptr<NPCConfig> ownConfig;
    Ref<SceneObject> towerEntrancePoint; // the foot of the ladder
    Ref<Movement::CharacterMotor> motor;
    Ref<Movement::ClimbController> climbController;

    std::array<std::unique_ptr<INPCState>, 6> states;
    NPCStateType currentStateType = NPCStateType::Idle;
    vec3 movementOrigin{0};     // where he came into the world, when not given
    float side = 0;             // metres, right of the ladder's middle
    std::optional<vec3> target; // that he walks to
    bool isJumpingOff = false;
    double lastTalkTime = -1e9;
};

} // namespace NPC
} // namespace RiridAzaDuvu::Character
