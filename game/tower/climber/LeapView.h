// Whoever leaps off a tower, its ladder or its roof, is seen from before him, with nothing but air behind him. Only the
// picture goes there: who still pushes ahead comes back to the ladder.
#pragma once
#include "game/hub/moments/MomentEye.h"

namespace RiridAzaDuvu::Character {
namespace Movement {
class CharacterMotor;
class ClimbController;
} // namespace Movement

class LeapView : public Component {
    COMPONENT(LeapView, Component)
    void onFirstFrame() override;
    void onAfterFrame() override;
    void Begin(vec3 ahead); // the way he looks
    vec3 Middle() const { return object().position() + axisUp * 0.9f; }

    MomentEye::Place _place; // its turn is from the way he looks, to either side

    Ref<Movement::CharacterMotor> motor;
    Ref<Movement::ClimbController> ladder;
    MomentEye eye;
    bool isLeaping = false;
    float stood = 0; // metres: how high his last hold was
    float part = 0;  // of the way there
};

} // namespace RiridAzaDuvu::Character
