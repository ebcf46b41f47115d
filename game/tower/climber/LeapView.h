// Whoever leaps off a tower, its ladder or its roof, is seen from before him, with nothing but air behind him. Round
// who falls for long the eye goes on: below him the tower shoots up past his face, and from above one sees the ground
// come. Only the picture goes there: who still pushes ahead comes back to the ladder.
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
    void LeapOffRoof();     // the way he runs, unless there is something to land on
    void Begin(vec3 ahead); // the way he looks
    void GoRound();
    vec3 Middle() const { return object().position() + axisUp * 0.9f; }

    MomentEye::Place _place, _below, _above; // their turns are from the way he looks, to either side

    Ref<Movement::CharacterMotor> motor;
    Ref<Movement::ClimbController> ladder;
    MomentEye eye;
    bool isLeaping = false;
    float stood = 0;            // metres: how high his last hold was
    float part = 0;             // of the way there
    float front = 0, began = 0; // degrees: the way he looks; where the eye was first
    double leapt = 0;           // when
};

} // namespace RiridAzaDuvu::Character
