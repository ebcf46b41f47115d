// Tells when somebody leaves a roof over its edge: he runs on, or jumps near it as he runs.
#pragma once
#include "engine/scene/Component.h"

namespace RiridAzaDuvu::Character {
namespace Movement {
class CharacterMotor;
}

class GreatLeap : public Component {
    COMPONENT(GreatLeap, Component)
public:
    Event<vec3> OnLeap; // that way

private:
    void onFirstFrame() override;
    void Leap(); // the way he runs, unless there is something to land on

    Ref<Movement::CharacterMotor> motor;
};

} // namespace RiridAzaDuvu::Character
