// Brings the player's rivals, who throw bombs too, and takes them back up when the ground is renewed.
#pragma once
#include "game/bomb/bots/NPCBombConfig.h"
#include "game/dig/bots/BotSpawner.h"
#include "game/dig/scene/INPCSpawner.h"

namespace BombMode::Character::NPC {

class NPCSpawner : public DiggerMode::NPC::BotSpawner, public INPCSpawner {
    COMPONENT(NPCSpawner, DiggerMode::NPC::BotSpawner)
public:
    void SpawnNPCs(); // anew
    void ClearAllNPCs() { DestroyAll(); }
    void ReturnAllNPCsToSurface() override;

    // Given, and not called by the game yet
    void ResetNPCsToSpawnPoints();
    std::vector<Ref<SceneObject>> GetSpawnedNPCs() const { return spawnedNPCs; }
    int GetNPCCount() const { return int(spawnedNPCs.size()); }
    bool HasNPCs() const { return !spawnedNPCs.empty(); }
    void SetSurfacePosition(vec3 position) { surfacePosition = position; }
    void SetMaxNPCs(int count) { maxNPCs = std::max(1, count); }
    void SetDepthDisplayUI(Ref<DiggerMode::Character::UI::DepthDisplayUI> depthUI); // they race there, too
    void RefreshDepthDisplayIntegration();

private:
    void onCreate() override;
    void onFirstFrame() override;
    void AddDepthTracker(SceneObject& bot);
    static void Put(SceneObject& bot, vec3 place);

    Ref<Template> npcPrototype;
    std::vector<Ref<NPCBombConfig>> npcConfigs; // handed out in turn; none: bots keep their own
    std::vector<Ref<SceneObject>> spawnPoints;  // for one bot each, who looks the same way
    int maxNPCs = 3;                            // as far as there are places
    bool spawnOnStart = true;
    bool autoAddDepthTracker = true; // bots without one get it, and race on the bar, too
    float digableRangeSize = 10;     // metres each way, with the spawner in the middle: where bots go
    vec3 surfacePosition{0, 2, 0};
    float surfaceSpreadRadius = 5; // metres

    std::vector<vec3> originalSpawnPositions;
    Ref<SceneObject> npcParent;
};

} // namespace BombMode::Character::NPC
