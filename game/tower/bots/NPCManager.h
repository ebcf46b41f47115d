// Brings those who climb beside the player, and keeps their number.
#pragma once
#include "game/tower/bots/NPCStateMachine.h"

class HeightDisplayUI;
class Template;

namespace RiridAzaDuvu::Character::NPC {

class NPCManager : public Component {
    COMPONENT(NPCManager, Component)
public:
    int GetActiveNPCCount() const { return int(activeNPCs.size()); }

    void SpawnNPC();

    // Given, and not called by the game yet
    const std::vector<Ref<NPCStateMachine>>& GetActiveNPCs() const { return activeNPCs; }

private:
    void onCreate() override;
    void onFirstFrame() override;
    void onFrame() override;
    std::optional<vec3> FindPlace() const;
    void GiveConfig(NPCStateMachine& npc) const;
    void WatchFace(const SceneObject& climber);
    void KeepDoublesHome(); // who looks like the player would be taken for him
    void KeepApart();       // nobody stands in another
    void ThrowUp();         // by a great landing
    void LeaveRoomForPlayer(NPCStateMachine& npc);
    void CheerAhead(NPCStateMachine& npc); // whoever has just overtaken him

    Ref<Template> npcTemplate;
    std::vector<Ref<NPCConfig>> npcConfigs;    // each gets one by chance; without any, one of his own
    Ref<NPCConfig> doublesConfig;              // for who looks like the player
    std::vector<Ref<SceneObject>> spawnPoints; // without any, the ground round the manager
    Ref<SceneObject> towerEntrance;            // the foot of the ladder
    int maxNPCs = 10;
    float spawnRadius = 15;               // metres round a spawn point
    float respawnTime = 30;               // seconds until one who has gone is replaced
    bool enableAutoSpawn = true;          // otherwise somebody else calls them
    Ref<HeightDisplayUI> heightDisplayUI; // the scene's when not given
    bool enableHeightDisplay = true;
    bool showDebug = false; // what they say is logged

    std::vector<Ref<NPCStateMachine>> activeNPCs;
    double lastSpawnTime = 0, lastCheer = -INFINITY;
};

} // namespace RiridAzaDuvu::Character::NPC
