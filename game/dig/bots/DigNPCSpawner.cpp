/*
 * Turns spawn points into bots. At the first frame it reads the patrol places, generates points if
 * none were given, and starts a task that goes through them one by one, waiting before each as its
 * delay says. Each bot then gets the configuration for the controller it carries, and walkers get
 * their round as well.
 */
#include "game/dig/bots/DigNPCSpawner.h"

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"

namespace DiggerMode::NPC {

DESCRIBE(NPCSpawnPoint) { FIELDS(position, isDiggerNPC, isPatrolNPC, spawnDelay) }
DESCRIBE(NPCSpawner) {
    FIELDS(diggerNPCPrototype, patrolNPCPrototype, diggerConfigSO, patrolConfigSO, diggerTransforms, strollerTransforms,
           patrolTransforms, patrolRandomRadius, useRandomSpawnPosition, spawnPoints, autoGenerateSpawnPoints,
           autoDiggerCount, autoPatrolCount, spawnRadius, spawnOnStart)
    OPERATIONS(DestroyAllNPCs)
    d.within("autoDiggerCount", 0, 50);
    d.within("autoPatrolCount", 0, 50);
}

void NPCSpawner::onFirstFrame() {
    if (patrolTransforms) patrolPoints = PlacesBelow(*patrolTransforms);
    // Points set by hand win: nothing is generated beside them.
    if (autoGenerateSpawnPoints && spawnPoints.empty()) GenerateSpawnPoints();
    if (spawnOnStart) SpawnAllNPCs().forget();
}

void NPCSpawner::GenerateSpawnPoints() {
    // The counts must not be negative, as the cast would make them huge.
    AddSpawnPoints(size_t(autoDiggerCount), diggerTransforms, {});
    AddSpawnPoints(size_t(autoPatrolCount), strollerTransforms, {.isDiggerNPC = false, .isPatrolNPC = true});
}

void NPCSpawner::AddSpawnPoints(size_t count, Ref<SceneObject> group, NPCSpawnPoint point) {
    const std::vector<vec3> places = group ? PlacesBelow(*group) : std::vector<vec3>();
    // No place is used twice: 10 bots for 4 places become 4. Fewer bots spread out: 2 among 10
    // places take indexes 2 and 7.
    if (!places.empty()) count = std::min(count, places.size());
    for (size_t i = 0; i < count; i++) {
        if (places.empty()) {
            point.position = AnyPlaceAround();
            // Grows with the points already listed: the first waits 0 seconds, the third 1 to 4.
            // The task waits for them in turn, so the delays add up.
            point.spawnDelay = gameRandom.range(0.5f, 2.f) * float(spawnPoints.size());
        } else // evenly among them
            point.position = places[(2 * i + 1) * places.size() / (2 * count)];
        spawnPoints.push_back(point);
    }
}

vec3 NPCSpawner::AnyPlaceAround() const {
    // Turned about the upright axis only, so the place stays level with the spawner. With a radius
    // of 10 it lies 3 to 10 away, never right on top of it.
    const vec3 way = fromEuler(0, gameRandom.range(0.f, 360.f), 0) * axisForward;
    return object().position() + way * gameRandom.range(0.3f * spawnRadius, spawnRadius);
}

Task<> NPCSpawner::SpawnAllNPCs() {
    // Goes through a copy, because the list may change while the task waits.
    for (const NPCSpawnPoint& point : std::vector(spawnPoints)) {
        if (point.spawnDelay > 0) co_await seconds(point.spawnDelay);
        SpawnAt(point);
    }
}

// The same round, with the nearest place first: there may be no straight way to the others.
static std::vector<vec3> roundFrom(vec3 place, std::vector<vec3> round) {
    auto distance = [place](vec3 point) { return glm::distance(point, place); };
    // Keeps the order of the round: A B C D with C nearest becomes C D A B. An empty round stays
    // empty.
    std::ranges::rotate(round, std::ranges::min_element(round, {}, distance));
    return round;
}

void NPCSpawner::SpawnAt(const NPCSpawnPoint& point) {
    // A point marked as both becomes a digger, and a patrol only when there is no digger
    // prototype.
    Ref<Template> prototype = point.isDiggerNPC ? diggerNPCPrototype : nullptr;
    if (!prototype && point.isPatrolNPC) prototype = patrolNPCPrototype;
    if (!prototype) return logWarning("[NPCSpawner] No prototype available for a spawn point");
    const vec3 aside = fromEuler(0, gameRandom.range(0.f, 360.f), 0) * axisForward * 3.f;
    const quat anyWay = fromEuler(0, gameRandom.range(0.f, 360.f), 0);
    const vec3 place = point.position + (useRandomSpawnPosition ? aside : vec3(0));
    Ref<SceneObject> bot = SpawnNPC(prototype, place, anyWay, &object());
    if (auto digger = bot->get<NPCDiggerController>(); digger && diggerConfigSO) digger->SetConfig(diggerConfigSO);
    // Without a patrol configuration the walker gets no points either.
    if (auto walker = bot->get<NPCPatrolController>(); walker && patrolConfigSO) {
        walker->SetConfig(patrolConfigSO);
        // Measured from where the bot really stands, after any random step aside.
        walker->SetPatrolPoints(roundFrom(bot->position(), patrolPoints), patrolRandomRadius);
    }
}

} // namespace DiggerMode::NPC
