// Brings the people who dig and walk about beside the player.
#pragma once
#include "game/dig/bots/BotSpawner.h"

namespace DiggerMode::NPC {

class NPCSpawner : public BotSpawner {
    COMPONENT(NPCSpawner, BotSpawner)
    void onFirstFrame() override;

    Ref<Template> diggerNPCPrototype, patrolNPCPrototype;
    // The objects below them are places: for one digger each, and to be visited in turn, there and back.
    Ref<SceneObject> diggerPoints, patrolPoints;
    int autoDiggerCount = 3, autoPatrolCount = 2; // as far as there are places
};

} // namespace DiggerMode::NPC
