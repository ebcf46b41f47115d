// The ground that rivals play on: where their bombs may open it, where they walk, and how it closes behind them. So
// they harm nobody, and never run out of lawn.
#pragma once
#include "engine/scene/Component.h"
#include "game/bomb/player/IBlastRules.h"

class TerrainRuntime;

namespace BombMode::Character::NPC {

class RivalGround : public Component, public Movement::IBlastRules {
    COMPONENT(RivalGround, Component)
public:
    bool MayOpen(vec3 place, float radius) const override;
    void HasOpened(vec3 place, float radius) override;
    bool MayThrow(vec3 from, vec3 to, float radius) const; // looks along the bomb's way, and a little further
    bool IsLawn(vec3 place) const;                         // whole, or beside the field
    vec3 NearestLawn(vec3 from) const;

private:
    void onFirstFrame() override;
    void onFrame() override;
    struct Crater {
        vec3 place;
        float radius;
        double time; // when it was opened
        bool Meets(const Crater& other) const;
    };
    void Close(const Crater& crater) const;

    Ref<SceneObject> entrance, giantThing;

    Ref<TerrainRuntime> ground;
    Ref<SceneObject> player;
    std::vector<Crater> craters, playersCraters;
};

} // namespace BombMode::Character::NPC
