// Hands and feet take real rungs, and go up as far as their climber does. The faster he is, the more rungs he leaves
// out with each pull, so that one can still follow his arms.
#pragma once
#include "engine/scene/Component.h"

class Animator;

namespace RiridAzaDuvu::Character {
namespace Movement {
class ClimbController;
}

class RungByRung : public Component {
    COMPONENT(RungByRung, Component)
    void onFirstFrame() override;
    void onFrame() override;
    void TakeHold(); // of the rung over him, with his left hand
    void Pull(float height);

    Ref<Animator> figure;
    Ref<Movement::ClimbController> ladder;
    int pulls = 0;          // since he took hold: left, right, left ...
    float from = 0;         // his height when the present one began
    float reach = 1;        // metres that it takes him up
    float letsBackDown = 0; // part of a pull, for who rests between two rungs
};

} // namespace RiridAzaDuvu::Character
