// Brings the player's rivals, who throw bombs too, and takes them back up when the ground is renewed.
#pragma once
#include "game/bomb/bots/NPCBombConfig.h"
#include "game/dig/bots/BotSpawner.h"
#include "game/dig/scene/INPCSpawner.h"

namespace BombMode::Character::NPC {

class NPCSpawner : public DiggerMode::NPC::BotSpawner, public INPCSpawner {
    COMPONENT(NPCSpawner, DiggerMode::NPC::BotSpawner)
public:
    void ReturnAllNPCsToSurface() override;

private:
    void onFirstFrame() override;

    Ref<Template> npcPrototype;
    std::vector<Ref<NPCBombConfig>> npcConfigs; // handed out in turn
    Ref<SceneObject> spawnPoints;               // the objects below it are places for one bot each
    int maxNPCs = 3;                            // as far as there are places
    float digableRangeSize = 10;                // metres each way, with the spawner in the middle: where bots go
    vec3 surfacePosition{0, 2, 0};
    float surfaceSpreadRadius = 5; // metres

    std::vector<Ref<SceneObject>> spawnedNPCs;
};

} // namespace BombMode::Character::NPC
