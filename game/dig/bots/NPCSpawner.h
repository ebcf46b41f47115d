// Brings the people who dig and walk about beside the player.
#pragma once
#include "engine/scene/Component.h"

class Template;

namespace DiggerMode::NPC {

class NPCSpawner : public Component {
    COMPONENT(NPCSpawner, Component)
    void onFirstFrame() override;
    Ref<SceneObject> SpawnNPC(Ref<Template> prototype, vec3 place);

    Ref<Template> diggerNPCPrototype, patrolNPCPrototype;
    // The objects below them are places: for one digger each, and to be visited in turn, there and back.
    Ref<SceneObject> diggerPoints, patrolPoints;
    int autoDiggerCount = 3, autoPatrolCount = 2; // as far as there are places
    std::vector<std::string> names;               // each bot has another one
};

} // namespace DiggerMode::NPC
