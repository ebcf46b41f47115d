// What stands in the hall at the bottom of a world: round the place where the player is about to come down, turned to
// his eye. Where earth is in the way all of it turns until the first of it, the cup, has room; what finds none stays
// away. Whom he has met in the earth on his way has come, too, and cheers.
#pragma once
#include "engine/scene/Component.h"

class ModelRenderer;
class TerrainRuntime;

class BottomHall : public Component {
    COMPONENT(BottomHall, Component)
public:
    void GiveAway();     // he has come: the cup is his, and the chest springs open
    vec3 Middle() const; // of all that stands there, on the floor

private:
    void onFirstFrame() override;
    void onFrame() override;
    void Arrange(vec3 middle, float ahead);
    void Invite() const;
    bool HasRoom(const SceneObject& thing, vec3 player, vec3 away) const;

    Ref<SceneObject> _things;
    Ref<SceneObject> _cup, _chest; // among them
    std::vector<Ref<ModelRenderer>> _guests;
    Ref<SceneObject> _player;
    Ref<TerrainRuntime> _ground;
    float heading = 0;  // of the eye that they are turned to
    size_t parties = 0; // so far: each has others in front
};
