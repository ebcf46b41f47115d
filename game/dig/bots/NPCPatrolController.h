// Walks from place to place, never quite the same way, waits at each, and may dig there.
#pragma once
#include "engine/scene/Asset.h"
#include "game/hub/walking/Walkers.h"

namespace DiggerMode::NPC {

ENUM(PatrolMode, Linear, PingPong, Random, DigOnly) // the order of the places; DigOnly: those to dig at

struct PatrolPoint {
    RECORD(PatrolPoint)
    vec3 position{0};   // in the world
    float waitTime = 0; // seconds; 0: as long as at any
    bool isDiggingPoint = false;
};

class NPCPatrolConfigSO : public Asset {
    ASSET(NPCPatrolConfigSO, Asset)
public:
    int minPickaxeId = 1, maxPickaxeId = 10, minPetId = 1, maxPetId = 20; // for those who dig, too
    vec2 moveSpeedRange{1.5f, 3};                                         // metres a second
};

class NPCPatrolController : public Stroller {
    COMPONENT(NPCPatrolController, Stroller)
public:
    NPCPatrolController() { _speed = 2, _turning = 90, _eases = true; }
    void SetConfig(Ref<NPCPatrolConfigSO> config) { configSO = config; } // before the first frame
    void SetPatrolPoints(const std::vector<vec3>& basePoints, float randomRadius);
    void StartPatrol(); // with the first place

    // Given, and not called by the game yet
    void StopPatrol() { isPatrolling = false; } // where it was just going to

private:
    void onFirstFrame() override;
    vec2 NextPlace() override;
    float NextRest() override;
    vec2 PlaceOf(const PatrolPoint& point) const; // in the space of its parent
    size_t NextIndex();

    Ref<NPCPatrolConfigSO> configSO;
    PatrolMode patrolMode = PatrolMode::Linear;
    std::vector<PatrolPoint> patrolPoints;
    float patrolRandomRadius = 2.5f; // metres round each place
    float defaultWaitTime = 3;       // seconds, like the next
    vec2 randomWaitRange{2, 5};
    bool useRandomWaitTimes = false;
    bool enableDiggingAtPoints = true;
    float digChance = 0.7f;

    size_t currentPatrolIndex = 0;
    bool isPatrolling = false, pingPongReverse = false;
};

} // namespace DiggerMode::NPC
