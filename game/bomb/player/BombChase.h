// The player follows his bombs: whoever stands leaps down to where the last one burst, if that is far below him.
#pragma once
#include "engine/scene/Component.h"

class TerrainRuntime;

namespace DiggerMode::Character::Movement {
class DiggerCharacterMotor;
}

namespace BombMode::Character::Movement {

class BombController;

class BombChase : public Component {
    COMPONENT(BombChase, Component)
public:
    void GoAfter(vec3 bomb); // down to where it lies or has burst, or remember that there is no way
    // The last bomb opened the ground where he can't get to. The next one goes straight up and comes back to his feet,
    // or he could throw for ever into the depth beside him.
    bool ThrowsToHisFeet() const { return wasTooFar; }
    float DropAt(vec3 place) const; // metres from there down to the ground; 0 within it

private:
    void onCreate() override;
    bool LeapsTo(vec3 bomb, float drop);
    void LeapOver(vec3 bomb);
    void FlyUp();

    Ref<BombController> thrower;
    Ref<DiggerMode::Character::Movement::DiggerCharacterMotor> motor;
    Ref<TerrainRuntime> ground;
    bool wasTooFar = false;
    double staysUntil = 0; // whoever came up doesn't go after what he threw down there
};

} // namespace BombMode::Character::Movement
