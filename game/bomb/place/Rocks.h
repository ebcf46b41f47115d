// The look of a giant thing that the player runs against: it gives way a little and swings back. Its body, the object
// above, stands still.
#pragma once
#include "engine/scene/Component.h"

namespace DiggerMode::Character::Movement {
class DiggerCharacterMotor;
}

class Rocks : public Component {
    COMPONENT(Rocks, Component)
    void onFirstFrame() override;
    void onFrame() override;
    bool IsBumped();

    float _radius = 1; // metres from its middle to where he stops

    Ref<DiggerMode::Character::Movement::DiggerCharacterMotor> _player;
    vec3 _away{0};      // from him, over the ground
    float _time = 1e9f; // seconds since he bumped into it
};
