// Brings the people who dig and walk about beside the player.
#pragma once
#include "game/dig/bots/BotSpawner.h"
#include "game/dig/bots/NPCDiggerController.h"
#include "game/dig/bots/NPCPatrolController.h"

namespace DiggerMode::NPC {

struct NPCSpawnPoint {
    RECORD(NPCSpawnPoint)
    vec3 position{0};
    bool isDiggerNPC = true, isPatrolNPC = false;
    float spawnDelay = 0; // seconds after the one before
};

class NPCSpawner : public BotSpawner {
    COMPONENT(NPCSpawner, BotSpawner)
public:
    // Given, and not called by the game yet
    void DestroyAllNPCs() { DestroyAll(); }

private:
    void onFirstFrame() override;
    void GenerateSpawnPoints();
    void AddSpawnPoints(size_t count, Ref<SceneObject> group, NPCSpawnPoint point); // at places of the group, if given
    vec3 AnyPlaceAround() const;
    Task<> SpawnAllNPCs();
    void SpawnAt(const NPCSpawnPoint& point);

    Ref<Template> diggerNPCPrototype, patrolNPCPrototype;
    Ref<NPCDiggerConfigSO> diggerConfigSO;
    Ref<NPCPatrolConfigSO> patrolConfigSO;
    // The objects below them are places: for one person each, and to be visited in turn.
    Ref<SceneObject> diggerTransforms, strollerTransforms, patrolTransforms;
    float patrolRandomRadius = 2.5f;
    bool useRandomSpawnPosition = false; // three metres from his point
    std::vector<NPCSpawnPoint> spawnPoints;
    bool autoGenerateSpawnPoints = true; // when there are none: at the places above, or else all around
    int autoDiggerCount = 3, autoPatrolCount = 2;
    float spawnRadius = 20; // metres
    bool spawnOnStart = true;

    std::vector<vec3> patrolPoints;
};

} // namespace DiggerMode::NPC
