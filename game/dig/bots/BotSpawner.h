// Brings people who play along, each with a name over the head and a face on the race bar.
#pragma once
#include "game/dig/player/hud/DepthDisplayUI.h"

namespace DiggerMode::NPC {

class BotSpawner : public Component {
    COMPONENT(BotSpawner, Component)
protected:
    Ref<SceneObject> SpawnNPC(Ref<Template> prototype, vec3 place, quat rotation, Ref<SceneObject> parent);
    void DestroyAll();
    static std::vector<vec3> PlacesBelow(const SceneObject& group);
    void onDestroy() override { DestroyAll(); }

    Ref<Character::UI::DepthDisplayUI> depthDisplayUI; // the scene's when not given
    std::vector<Ref<SceneObject>> spawnedNPCs;

private:
    std::vector<std::string> names; // each bot has another one
};

} // namespace DiggerMode::NPC
