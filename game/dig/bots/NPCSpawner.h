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
    std::vector<vec3> diggerPoints, patrolStarts; // one for each bot, in the spawner's space
    Ref<SceneObject> patrolPoints;                // the objects below it are visited in turn, there and back
    std::vector<std::string> names;               // each bot has another one
};

} // namespace DiggerMode::NPC
