// Whoever leaves a roof over its edge flies out past the balconies, as from a ladder: running, or with a jump from near
// the edge.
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
    bool Leap(vec3 way); // unless there is something to land on

    Ref<Movement::CharacterMotor> motor;
};

} // namespace RiridAzaDuvu::Character
