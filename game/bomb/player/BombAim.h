// Where the player's own bombs fly: ahead, but always into the field; and below ground along the earth that is cut open
// before him, where one sees them burst. Everybody else throws as BombController does.
#pragma once
#include "engine/scene/Component.h"

class EarthCut;
class TerrainRuntime;

namespace DiggerMode::Character::Movement {
class DiggerCharacterMotor;
}

namespace DiggerMode::NPC {
class Dwellers;
}

namespace BombMode::Character::Movement {

class BombChase;
class BombController;

class BombAim : public Component {
    COMPONENT(BombAim, Component)
public:
    vec3 Velocity() const;                    // of his next bomb
    vec3 From(vec3 way) const;                // where it begins, when it flies that way
    static constexpr float besideFeet = 1.3f; // metres, where one sees both of them

private:
    void onCreate() override;
    void onFrame() override; // who waits in his hole looks where he throws next, and shows his face
    bool Stands() const;
    vec3 StandingDirection() const;
    vec3 ToGround(vec3 ahead) const;
    vec3 UpAndBack() const;
    vec3 AlongCut(const EarthCut& earth, vec3 velocity) const;
    float SideOf(vec3 along, vec3 velocity) const;
    float RoomTo(vec3 way, float most) const;

    Ref<DiggerMode::NPC::Dwellers> dwellers; // he throws to whom he sees
    Ref<BombController> thrower;
    Ref<BombChase> chase;
    Ref<DiggerMode::Character::Movement::DiggerCharacterMotor> motor;
    Ref<TerrainRuntime> ground;
};

} // namespace BombMode::Character::Movement
