// Brings people who play along, each with a name over the head and a face on the race bar.
#pragma once
#include "engine/scene/Component.h"

class Template;

namespace DiggerMode::NPC {

class BotSpawner : public Component {
    COMPONENT(BotSpawner, Component)
protected:
    Ref<SceneObject> SpawnNPC(Ref<Template> prototype, vec3 place);
    static std::vector<vec3> PlacesBelow(const SceneObject& group);

private:
    std::vector<std::string> names; // each bot has another one
};

} // namespace DiggerMode::NPC
