/*
 * Leads a walker through a list of places and settles how long it rests at each, now and then with
 * a stroke of the digger on the same object. NextPlace and NextRest share currentPatrolIndex:
 * NextPlace moves it on by NextIndex once the walker is near enough, and NextRest takes waiting
 * time and digging from the place it names. The list must be filled before StartPatrol, or no
 * patrol begins.
 */
#include "game/dig/bots/NPCPatrolController.h"

#include "engine/base/Random.h"
#include "game/dig/bots/NPCDiggerController.h"

namespace DiggerMode::NPC {

DESCRIBE(PatrolPoint) { FIELDS(position, waitTime, isDiggingPoint) }
DESCRIBE(NPCPatrolConfigSO) {
    FIELDS(minPickaxeId, maxPickaxeId, minPetId, maxPetId, moveSpeedRange)
    d.ignored("petCount"); // each has three
}
DESCRIBE(NPCPatrolController) {
    FIELDS(configSO, patrolMode, patrolPoints, patrolRandomRadius, defaultWaitTime, randomWaitRange, useRandomWaitTimes,
           enableDiggingAtPoints, digChance)
    OPERATIONS(StartPatrol, StopPatrol)
    d.also("moveSpeed", "speed");
    d.also("rotationSpeed", "turning");
    d.also("useSmoothing", "eases");
    d.ignored("diggerController", "npcAnimator"); // the ones beside it
}

void NPCPatrolController::onFirstFrame() {
    Stroller::onFirstFrame();
    if (configSO) {
        if (Ref<NPCStatsController> stats = get<NPCStatsController>()) {
            stats->SetPickaxeIdRange(configSO->minPickaxeId, configSO->maxPickaxeId);
            stats->SetPetIdRange(configSO->minPetId, configSO->maxPetId);
            stats->RandomizeAllEquipment();
        }
        _speed = gameRandom.range(configSO->moveSpeedRange.x, configSO->moveSpeedRange.y);
    }
    StartPatrol();
}

void NPCPatrolController::SetPatrolPoints(const std::vector<vec3>& basePoints, float randomRadius) {
    patrolPoints.clear();
    for (vec3 point : basePoints) patrolPoints.push_back({.position = point, .waitTime = defaultWaitTime});
    patrolRandomRadius = randomRadius;
    // An old index could lie beyond the end of a shorter list.
    currentPatrolIndex = 0;
}

void NPCPatrolController::StartPatrol() {
    if (isPatrolling || patrolPoints.empty()) return;
    isPatrolling = true;
    pingPongReverse = false;
    currentPatrolIndex = 0;
}

vec2 NPCPatrolController::PlaceOf(const PatrolPoint& point) const {
    // Height is dropped and the place brought into the parent's space, to be measured against
    // Place().
    const vec3 place = object().parent() ? object().parent()->toLocal(point.position) : point.position;
    return {place.x, place.z};
}

size_t NPCPatrolController::NextIndex() {
    const size_t count = patrolPoints.size(), now = currentPatrolIndex;
    size_t next = now;
    // With one place, Random would draw for ever and PingPong would step below zero.
    if (count < 2) return now;
    switch (patrolMode) {
    case PatrolMode::Linear: return (now + 1) % count;
    case PatrolMode::PingPong:
        // Turns at both ends: three places give 0, 1, 2, 1, 0.
        if (now == 0) pingPongReverse = false;
        if (now == count - 1) pingPongReverse = true;
        return pingPongReverse ? now - 1 : now + 1;
    case PatrolMode::Random:
        while (next == now) next = size_t(gameRandom.range(0, int(count)));
        return next;
    case PatrolMode::DigOnly:
        // One round at most: it ends back at now when no other place is for digging.
        do next = (next + 1) % count;
        while (next != now && !patrolPoints[next].isDiggingPoint);
        return next;
    }
    return now;
}

// Nearer than the radius and one metre more counts as arrived, 3.5 metres with a radius of 2.5;
// only then is the next place due.
vec2 NPCPatrolController::NextPlace() {
    if (!isPatrolling || patrolPoints.empty()) return Place();
    // Who had to give way in between tries again: there may be no straight way to the place after next.
    if (glm::distance(Place(), PlaceOf(patrolPoints[currentPatrolIndex])) < patrolRandomRadius + 1)
        currentPatrolIndex = NextIndex();
    return PlaceOf(patrolPoints[currentPatrolIndex]) + gameRandom.inDisc() * patrolRandomRadius;
}

float NPCPatrolController::NextRest() {
    if (!isPatrolling || patrolPoints.empty()) return defaultWaitTime;
    const PatrolPoint& point = patrolPoints[currentPatrolIndex];
    float rest = point.waitTime > 0 ? point.waitTime : defaultWaitTime;
    // A drawn time replaces even the point's own.
    if (useRandomWaitTimes) rest = gameRandom.range(randomWaitRange);
    Ref<NPCDiggerController> digger = get<NPCDiggerController>();
    if (!digger || !enableDiggingAtPoints || !point.isDiggingPoint || gameRandom.range(0.f, 1.f) > digChance)
        return rest;
    digger->TestDigAction();
    constexpr float stroke = 1; // seconds
    // The stroke's second comes on top, so a rest of 3 becomes 4.
    return stroke + rest;
}

} // namespace DiggerMode::NPC
