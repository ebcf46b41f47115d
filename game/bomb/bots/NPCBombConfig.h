// How a bot behaves: how often and how many bombs it throws, and how restless it is.
#pragma once
#include "engine/base/Random.h"
#include "engine/scene/Asset.h"

namespace BombMode::Character::NPC {

class NPCBombConfig : public Asset {
    ASSET(NPCBombConfig, Asset)
public:
    float throwChance = 0.7f; // that a burst begins when it thinks of throwing
    ivec2 throwCount{1, 3};   // bombs a burst, least and most
    float throwCooldown = 2;  // seconds until it thinks of throwing again

    bool useIdleOverrides = false; // while it stands about, these in place of those above
    float idleThrowChance = 0.5f;
    ivec2 idleThrowCount{1, 2};
    float idleThrowCooldown = 3;

    float wanderThrowChance = 0.3f; // on the way
    float wanderReachDistance = 1;  // metres from where it wanted to go
    vec2 idleToWanderTime{3, 8};    // seconds, least and most
    vec2 wanderToIdleTime{1, 4};    // likewise, from its arrival

    bool followPlayer = true; // now and then it goes where the player is, if he is near
    float followPlayerChance = 0.8f;
    float followPlayerDistance = 5;      // metres over the ground
    vec2 followPlayerRandomTarget{1, 4}; // metres from the player

    float GetThrowChance(bool isIdle, bool isWandering) const {
        return isWandering ? wanderThrowChance : isIdle && useIdleOverrides ? idleThrowChance : throwChance;
    }
    ivec2 GetThrowCount(bool isIdle) const { return isIdle && useIdleOverrides ? idleThrowCount : throwCount; }
    float GetThrowCooldown(bool isIdle) const { return isIdle && useIdleOverrides ? idleThrowCooldown : throwCooldown; }
    float GetRandomIdleToWanderTime() const { return gameRandom.range(idleToWanderTime); }
    float GetRandomWanderToIdleTime() const { return gameRandom.range(wanderToIdleTime); }
};

} // namespace BombMode::Character::NPC
