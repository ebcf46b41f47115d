// How somebody who climbs beside the player is minded. Several may share one.
#pragma once
#include "engine/base/Random.h"
#include "engine/scene/Asset.h"

namespace RiridAzaDuvu::Character::NPC {

class NPCConfig : public Asset {
    ASSET(NPCConfig, Asset)
public:
    // One that no file holds.
    static std::unique_ptr<NPCConfig> Usual(std::string name);
    static std::unique_ptr<NPCConfig> Random(); // quick and keen to climb, each a little different
    std::string label() const override { return name.empty() ? Asset::label() : name; }

    float MoveSpeed() const { return moveSpeed; }
    float WanderRadius() const { return wanderRadius; }
    float MovementBoundary() const { return movementBoundary; }
    float RotationSpeed() const { return rotationSpeed; }
    float ClimbSpeed() const { return climbSpeed; }
    float ClimbPace() const { return climbPace; }
    float ClimbProbability() const { return climbProbability; }
    float MinClimbHeiht() const { return minClimbHeight; }
    float MaxClimbHeight() const { return maxClimbHeight; }
    float JumpOffProbability() const { return jumpOffProbability; }
    bool AlwaysClimb() const { return alwaysClimb; }
    float ClimbTriggerDistance() const { return climbTriggerDistance; }
    float InteractionDistance() const { return interactionDistance; }
    float TalkCooldown() const { return talkCooldown; }
    float GetRandomIdleTime() const { return gameRandom.range(idleTimeMin, idleTimeMax); }

    // Given, and not called by the game yet
    float IdleTimeMin() const { return idleTimeMin; }
    float IdleTimeMax() const { return idleTimeMax; }

private:
    std::string name;
    float moveSpeed = 3.5f;                         // metres a second
    float rotationSpeed = 180;                      // degrees a second
    float wanderRadius = 5;                         // metres round where he is at home
    float movementBoundary = 20;                    // metres from there that he ever goes
    float climbSpeed = 3;                           // metres a second: what he says himself; wings decide
    float climbPace = 1;                            // share of what his wings could do
    float idleTimeMin = 2, idleTimeMax = 5;         // seconds
    float climbProbability = 0.8f;                  // that he climbs when he comes to the ladder
    float minClimbHeight = 20, maxClimbHeight = 50; // metres, from where he jumps off
    float jumpOffProbability = 0.3f;                // that he has had enough sooner, in each frame after a while
    bool alwaysClimb = false;                       // nothing else interests him
    float climbTriggerDistance = 2.5f;              // metres from the ladder that make him think of climbing
    float interactionDistance = 3;                  // metres at which he can be spoken to ...
    float talkCooldown = 5;                         // ... and seconds from one talk to the next
};

} // namespace RiridAzaDuvu::Character::NPC
