// Brings those who climb beside the player, and keeps their number.
#pragma once
#include "game/tower/bots/NPCStateMachine.h"

class Template;

namespace RiridAzaDuvu::Character::NPC {

class NPCManager : public Component {
    COMPONENT(NPCManager, Component)
public:
    const std::vector<Ref<NPCStateMachine>>& GetActiveNPCs() const { return activeNPCs; }
    int GetActiveNPCCount() const { return int(activeNPCs.size()); }

    void SpawnNPC();

private:
    void onFirstFrame() override;
    void onFrame() override;
    void KeepApart(); // nobody stands in another
    void LeaveRoomForPlayer(NPCStateMachine& npc);
    void PassPlayer(NPCStateMachine& npc); // at the side of the rungs

    Ref<Template> npcTemplate;
    std::vector<Ref<NPCConfig>> npcConfigs; // each gets one by chance
    std::vector<Ref<SceneObject>> spawnPoints;
    Ref<SceneObject> towerEntrance; // the foot of the ladder
    std::vector<std::string> names;
    int maxNPCs = 10;
    float spawnRadius = 15; // metres round a spawn point
    float respawnTime = 30; // seconds until one who has gone is replaced
    bool showDebug = false; // what they say is logged

    std::vector<Ref<NPCStateMachine>> activeNPCs;
    double lastSpawnTime = 0;
};

} // namespace RiridAzaDuvu::Character::NPC
